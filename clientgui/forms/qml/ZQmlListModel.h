#pragma once

#include "basegui/models/ZCModel.h"
#include "core/records/ZCTabladir.h"

#include <QPointer>

#include <memory>

class ContenidoDeFichas;
class QQuickItem;
class ZCFormula;
class ZCMapObjeto;
class ZCMainSucursalRun;
class LlamadasDeQml;
class ZCPVControl;
class ZCProcesador;
class ZCProcesadorFichaClient;
class ZCProcesadorListaClient;
class ZRegister;

/// A list of records as pages in QML see it: that of a QML list, or an auxiliary model, which a process fills. Its
/// object says what each record gives: the standard roles `display` and `decoration`, the text and the address of a
/// picture, and the roles that the solution names. All are texts, and undefined until the record has been read.
class ZQmlListModel : public ZCModel
{
    Q_OBJECT
public:
    explicit ZQmlListModel(QObject* padre);
    ~ZQmlListModel() override;

    /// The main object is a QML list or an auxiliary model. The model owns the processor, unless that is kept.
    void Init(ZCProcesadorListaClient*);
    /// For an auxiliary model of a view, still empty; null when it has no process that could fill it.
    static ZQmlListModel* CreaAuxiliar(const ZCMapObjeto* objeto, ZCMainSucursalRun*, ZCPVControl* vista);
    /// Fills an auxiliary model by its process, which works on what that processor holds. A process that hands over no
    /// list leaves the model as it is.
    void Carga(ZCProcesador&);
    /// Records may have changed since the page has asked for one.
    void AnotaPorLeer() { m_porLeer = true; }
    /// What the page has written in its transaction could not be committed.
    void AnotaDeshecha() { m_deshecha = true; }
    const ZCMapObjeto* GetObjeto() const { return m_objeto; }
    ZCProcesadorListaClient* GetProcesador() const { return m_procesador; }

    int rowCount(const QModelIndex& padre = {}) const override;
    QVariant data(const QModelIndex& indice, int rol = Qt::DisplayRole) const override;
    QHash<int, QByteArray> roleNames() const override { return m_roles; }
    /// 0 outside the list.
    zdir GetDir(const QModelIndex&) const;

    // What views do with the list.
    void SetTabladir(const ZCTabladir&);
    /// -1 when it is there already.
    int AddDir(zdir n);
    void AddTabladir(const ZCTabladir&);
    bool RemoveAt(int posicion);
    void RemoveTabladir(const ZCTabladir&);
    void cruzarTabladir(const ZCTabladir&);
    bool runProcess(const ZCMapObjeto* proceso, const QString& id);

    // For QML
    Q_INVOKABLE int Count() { return rowCount(); }
    Q_INVOKABLE void Clear();
    Q_INVOKABLE bool Sort(QString szIDCampo, bool bInvertirLista, bool bProgressDialog = false);
    /// Keeps the records for which the expression is true.
    Q_INVOKABLE bool SetFilter(QString szFormulaJS, bool bProgressDialog = false);
    Q_INVOKABLE void RemoveAtIndex(int nIndex) { RemoveAt(nIndex); }
    Q_INVOKABLE void ResetModel();
    /// Over the list or the selected record, by its full reference and by its path.
    Q_INVOKABLE bool RunProcess(QString szIDProceso);
    Q_INVOKABLE bool runProcess(QString szIdRefProceso);
    /// -1 for none.
    Q_INVOKABLE int GetIndexSelect();
    Q_INVOKABLE void SetIndexSelect(int nIndex);
    /// The number of a record; 0 outside the list.
    Q_INVOKABLE int GetItem(int nIndex);
    Q_INVOKABLE int AddItem(int nDir) { return AddDir(zdir(nDir)); }
    Q_INVOKABLE void SetItemAt(int nIndex, int nDir);
    /// One object for all rows: whoever wants to keep something of a row copies it before he asks for the next. A
    /// record that it holds already keeps what the page has changed in it, unless that was refused or undone.
    Q_INVOKABLE QObject* GetRegisterAt(int nIndex, bool bLocked);

signals:
    /// By the page, or by who fills an auxiliary model.
    void cambiada();

private:
    /// What shows the list in the page. After a reset that would mark another record, in the same row.
    struct Mostrada
    {
        QPointer<QQuickItem> lista;
        zdir marcada;
        QVariant desde; ///< how far it is scrolled, if it can be
    };
    QVector<Mostrada> GetMostradas();
    template<class F>
    void Cambia(F f);
    ZCPVControl* GetVista() const;
    void CreaRegistro();
    /// Into the record that pages are given.
    bool LeeEnRegistro(zdir dir, bool bloquea);
    bool EjecutaEnLista(const ZCMapObjeto* proceso, QString& error);

    ZCProcesadorListaClient* m_procesador = nullptr;
    const ZCMapObjeto* m_objeto = nullptr;
    ContenidoDeFichas* m_contenido = nullptr;
    QHash<int, QByteArray> m_roles;
    std::unique_ptr<ZCProcesadorFichaClient> m_deFicha;
    std::unique_ptr<LlamadasDeQml> m_llamadas; ///< to that one
    ZRegister* m_registro = nullptr;           ///< over that one
    unsigned int m_transaccion = 0;            ///< in which it was asked for last
    bool m_deshecha = false;                   ///< that one, since
    bool m_porLeer = false;
};
