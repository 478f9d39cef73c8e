#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "core/model/ZCFoundInFile.h"

#include <QHash>
#include <QPointer>

#include <memory>
#include <vector>

class ZCBankFile;
class ZCBankItem;
class ZCMapCaja;
class ZCMapObjeto;

/// Where a text stands in the scripts of a box: its bank files, and the event handlers in JavaScript. A node for each
/// script, and below it one for each place.
class ZCFoundInFilesModel : public ZCTreeModel
{
    Q_OBJECT
public:
    enum ETipoNodo { nodoResultado = 0, nodoLugar = 1 };

    explicit ZCFoundInFilesModel(QObject* parent = nullptr);
    ~ZCFoundInFilesModel() override;

    void SetCaja(const ZCMapCaja*);
    void Limpiar();
    /// True when anything was found.
    bool BuscarEnContenidoFiles(const QString& texto, Qt::CaseSensitivity, bool heredadas);
    /// Of the box alone, never of those that it inherits. Says who has the box when it cannot be changed. The places
    /// are those in the new texts.
    bool ReemplazarEnContenidoFiles(const QString& texto, Qt::CaseSensitivity, const QString& nuevo);

    /// What somebody has written in a script, whose places follow it. One of both is null.
    void SigueTexto(const ZCBankFile*, const ZCMapObjeto* evento, const QString& texto);

    /// Null for an invalid index.
    ZCFoundInFile* getFoundInFile(const QModelIndex&);
    const ZCFoundInFile* getFoundInFile(const QModelIndex&) const;
    /// The handler of a result; null for a file, and when it has gone.
    ZCMapObjeto* GetEvento(const ZCFoundInFile*) const;
    QModelIndex CalculaIndex(int resultado, int lugar);
    bool HayResultados() const { return !m_resultados.empty(); }
    bool HayMasDeUnResultado() const;
    int GetNumeroLugares() const;
    int GetNumeroResultados() const { return int(m_resultados.size()); }
    const QString& GetBuscado() const { return m_buscado; }

    void onObjetoDeleted(ZCMapObjeto*);

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    struct Resultado
    {
        std::unique_ptr<ZCFoundInFile> hallado;
        // Of a handler; only compared
        const void* evento = nullptr;
        const void* principal = nullptr;
    };
    using Resultados = std::vector<Resultado>;

    void Busca(const ZCMapCaja*, const QString& texto, Qt::CaseSensitivity, Resultados&) const;
    void Pon(Resultados&&, const QString& buscado);
    QVariant GetDatoResultado(const ZCFoundInFile*, int columna, int role) const;
    /// The line of a place, without blanks around it; "?" when the file has gone.
    QByteArray GetLinea(const ZCFoundInFile*, int lugar) const;

    QPointer<const ZCMapCaja> m_caja;
    Resultados m_resultados;
    QString m_buscado;
    /// Of the files that have been seen: to paint a row must not unpack one.
    mutable QHash<const ZCFoundInFile*, QList<QByteArray>> m_lineas;
};
