#pragma once

#include "basegui/models/ZCModel.h"
#include "clientgui/grids/ColumnaResuelta.h"
#include "clientgui/runner/LectorDeCeldas.h"

class ZCProcesadorListaClient;
class ZCProgressModalDialog;

namespace Qtitan {
class GridTableView;
}

/// The records of a list in the columns of an advanced grid. It serves numbers, dates and pictures as such, by which
/// the grid sorts and adds up. Painting shows what the caches hold; before the grid works over all rows, they are read
/// for that.
class ZCTitanGridModel : public ZCModel
{
    Q_OBJECT
public:
    /// The text of a cell for exports, read for good.
    enum { RolExportar = Qt::UserRole + 55 };

    explicit ZCTitanGridModel(QObject* padre);
    ~ZCTitanGridModel() override;

    void Init(ZCProcesadorListaClient*);
    /// The list is another one, or its records have changed.
    void Recarga();
    /// Works out anew what the columns look like.
    void PonAspecto();
    /// 0 outside the list.
    zdir GetDir(int fila) const;
    /// For work that needs every value at once: printing, exports.
    void SetLeeDeVerdad(bool lee) { m_leeDeVerdad = lee; }
    const ColumnaResuelta* GetResuelta(int columna) const
    {
        return columna >= 0 && columna < m_columnas.size() ? &m_columnas.at(columna) : nullptr;
    }

    /// The row of this record shows the copy that is being edited; null ends that. A new one has a row below the list.
    void SetFichaEnEdicion(ZCClientFicha*, bool nueva = false);
    /// The new record has been stored, and goes to its place. Its position in the list.
    int NuevaGuardada(zdir dir);
    /// -1: nothing is under edit.
    int GetFilaEnEdicion() const;
    void RepintaFichaEnEdicion();
    /// The same, after somebody has typed.
    void ValorEscrito();
    /// The field that an editor in this column writes; null when there is none.
    const ZCMapObjeto* GetCampoEditado(int columna) const;
    bool EsEditable(int columna) const;
    /// Before an editor opens. False: nobody may type, and the user knows why.
    bool PideEdicion(const QModelIndex&);
    ZCClientFicha* GetFichaEnEdicion() const { return m_editada; }
    /// That of a cell; null for another model.
    static ZCTitanGridModel* De(const QModelIndex& celda)
    {
        return qobject_cast<ZCTitanGridModel*>(const_cast<QAbstractItemModel*>(celda.model()));
    }
    /// As PideEdicion, for editors that work with any model.
    static bool PuedeEscribirse(const QModelIndex& celda) { return !De(celda) || De(celda)->PideEdicion(celda); }

    /// Reads what the grid is about to sort, group, filter or add up, with progress. Given up, or without the server,
    /// what it was for is taken back.
    void Prepara(Qtitan::GridTableView&);
    void Preparado();
    /// During a refresh: the values of the same records, with which it goes on when that is given up.
    void PonAnteriores(const QHash<int, QVector<QVariant>>& valores)
    {
        m_anteriores = valores;
        m_usaAnteriores = false;
    }
    bool HaUsadoAnteriores() const { return m_usaAnteriores; }

    int rowCount(const QModelIndex& padre = {}) const override;
    int columnCount(const QModelIndex& padre = {}) const override;
    QVariant data(const QModelIndex&, int rol) const override;
    QVariant headerData(int seccion, Qt::Orientation, int rol) const override;
    Qt::ItemFlags flags(const QModelIndex&) const override;
    /// Into the record under edit. The view is asked first to put the row under edit.
    bool setData(const QModelIndex&, const QVariant& valor, int rol = Qt::EditRole) override;
    void revert() override { emit pideSoltar(); }

signals:
    void pideEditar(int nRow, bool* pbAccept);
    void valorEscrito();
    /// Escape in a cell.
    void pideSoltar();

private:
    /// Of the row that was asked for last.
    struct Fila
    {
        int n = -1;
        ZCClientFicha* ficha = nullptr;
        LectorDeCeldas::EFila estado = LectorDeCeldas::NoExiste;
        bool deVerdad = false;
        QVector<const ColumnaResuelta::Estilo*> estilos;
    };

    Fila& GetFila(int fila, bool deVerdad) const;
    QVariant GetValor(int fila, int columna, bool deVerdad) const;
    const ColumnaResuelta::Estilo& GetEstilo(int fila, int columna) const;
    QVariant Lee(ZCClientFicha&, const ContenidoResuelto&, bool paraCalcular) const;
    QVariant LeeParaCalcular(int fila, int columna) const;
    void LeeAparte(zdir dir, int columna);
    void Olvida() const { m_fila.n = -1; }
    void OlvidaAparte(zdir dir);

    ZCProcesadorListaClient* m_procesador = nullptr;
    QVector<ColumnaResuelta> m_columnas;
    mutable LectorDeCeldas m_lector;
    mutable Fila m_fila;
    mutable QTimer m_finDePintura;              ///< what was read is old when the event loop gets its turn
    QHash<QPair<zdir, int>, QVariant> m_aparte; ///< what only the server knew
    ZCClientFicha* m_editada = nullptr;
    bool m_filaNueva = false;
    bool m_leeDeVerdad = false;
    QHash<int, QVector<QVariant>> m_preparadas; ///< values of a column, for the work under way
    QHash<int, QVector<QVariant>> m_anteriores;
    bool m_usaAnteriores = false;
    std::unique_ptr<ZCProgressModalDialog> m_progreso; ///< of that work
};
