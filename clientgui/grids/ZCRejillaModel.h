#pragma once

#include "clientgui/grids/ColumnaResuelta.h"
#include "core/records/ZCTabladir.h"
#include "core/values/ZCDato.h"
#include "devgui/widgets/ZCMapRejillaModel.h"

#include <QCache>
#include <QHash>
#include <QImage>
#include <QTimer>

#include <memory>

class ZCClientFicha;
class ZCDecimal;
class ZCProcesadorListaClient;

/// The records of a list in the columns of a Rejilla object, and the sums below them. Painting shows what the caches
/// hold, and "..." for what is on its way: the list's reader brings the rows in sight first.
class ZCRejillaModel : public ZCMapRejillaModel
{
    Q_OBJECT
public:
    /// The plain value of a cell, for exports: without format, and read for good.
    enum { RolExportar = Qt::UserRole + 55 };

    explicit ZCRejillaModel(QObject* padre);
    ~ZCRejillaModel() override;

    void SetProcesador(ZCProcesadorListaClient* procesador);
    /// The list is another one, or its records have changed.
    void Recarga();
    /// 0 outside the list.
    zdir GetDir(int fila) const;
    /// Read for good; null when it cannot be. Valid until the next call.
    ZCClientFicha* GetFichaAt(int fila) const;
    /// What the cells of a column show; null outside the columns.
    const ContenidoResuelto* GetContenido(int columna) const
    {
        return columna >= 0 && columna < m_columnas.size() ? &m_columnas.at(columna).cuerpo : nullptr;
    }

    /// What the cell shows, or its icon, with all that has to be read for it.
    QVariant LeeCelda(int fila, int columna, bool icono = false) const;
    /// Works out anew what the columns look like.
    void PonAspecto();

    int rowCount(const QModelIndex& padre = QModelIndex()) const override;
    QVariant data(const QModelIndex& indice, int rol = Qt::DisplayRole) const override;
    QVariant headerData(int seccion, Qt::Orientation orientacion, int rol = Qt::DisplayRole) const override;
    QVariant GetPieData(int columna, int rol) const override;
    void sort(int columna, Qt::SortOrder orden = Qt::AscendingOrder) override { emit pideOrden(columna, orden); }

signals:
    /// Somebody has clicked on a title. The view sorts its list.
    void pideOrden(int columna, Qt::SortOrder orden);

private:
    /// A cell, as far as it has been asked for.
    struct Celdilla
    {
        enum EParte { Valor = 1, Icono = 2, EstiloHecho = 4 };
        QVariant valor, icono;
        const ColumnaResuelta::Estilo* estilo = nullptr;
        int hecho = 0;
    };
    /// The row that is being painted: its record is read once for all its cells.
    struct Fila
    {
        int fila = -1;
        bool leida = false;
        bool existe = false;
        QVector<Celdilla> celdas;
    };

    Fila& GetFila(int fila) const;
    void Olvida() const;
    /// Whether what the formula reads is here. Else the cell shows dots until it comes.
    bool EstaAqui(const CaminoCampo&, int fila, int columna) const;
    bool Pide(ZCClientFicha&, const ZCIdentificadorPrimario& indice, const QByteArray& clave, int fila,
              int columna) const;
    QVariant GetValor(const ContenidoResuelto&, int fila, int columna) const;
    const ColumnaResuelta::Estilo& GetEstilo(int fila, int columna) const;
    ZCDato Calcula(const ZCFormula&) const;
    QVariant Lee(ZCClientFicha&, const ContenidoResuelto&, const ColumnaResuelta&) const;
    QVariant LeeDibujo(ZCClientFicha&, const ZCIdentificadorPrimario& campo) const;
    QString Formatea(const ZCDecimal&, const ColumnaResuelta&, int decimales) const;
    /// What only the server knows, read between the paintings.
    void LeeAparte();
    void Repinta(int primera, int ultima);
    /// A formula of header or footer, over the current record.
    ZCDato CalculaEnActual(const ZCFormula&) const;

    ZCProcesadorListaClient* m_procesador = nullptr;
    QVector<ColumnaResuelta> m_columnas;
    std::unique_ptr<ZCClientFicha> m_ficha; ///< reads for the painting
    mutable Fila m_fila;
    mutable QTimer m_finDePintura; ///< what was read for it is old when the event loop gets its turn
    mutable int m_primeraSinLeer = -1;
    QTimer m_repinta;
    int m_primeraLeida = -1, m_ultimaLeida = -1;
    mutable QHash<QByteArray, int> m_pedidas; ///< with the failures of the reader until then
    int m_fallos = 0;
    QHash<QPair<zdir, int>, Celdilla> m_aparte; ///< by record and column
    mutable bool m_leyendoAparte = false;
    mutable QVector<QPair<zdir, int>> m_porLeer;
    mutable QTimer m_leeAparte;
    mutable QCache<QString, QImage> m_imagenes;
};
