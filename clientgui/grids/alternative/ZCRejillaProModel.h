#pragma once

#include "clientgui/grids/ZCRejillaModel.h"

#include <QPointer>

#include <functional>
#include <memory>

class EdicionFicha;
class ZCMainSucursalRun;
class ZCPVControlRejilla;
class ZCProcesador;

/// Another model for the table of a grid view, for programs that drive the editing themselves: they open a row, write
/// into it and store it by calls, and split or delete from here. Pictures are decorations, texts never are.
///
/// A processor that the view does not hold goes with the model.
class ZCRejillaProModel : public ZCRejillaModel
{
    Q_OBJECT
public:
    enum EEstadoEdicion { SinEdicion, Modificando, Agregando };

    explicit ZCRejillaProModel(QObject* padre);
    ~ZCRejillaProModel() override;

    bool Init(ZCProcesadorListaClient*, ZCPVControlRejilla* vista);
    /// With a processor of its own. False when nobody runs the grid's table.
    bool Init(const ZCMapObjeto* rejilla, ZCMainSucursalRun*, const ZCTabladir&, ZCPVControlRejilla* vista);
    ZCProcesadorListaClient* GetProcesador() const { return m_lista; }
    ZCPVControlRejilla* GetVista() const { return m_vista; }

    // The list. A row under edit is stored first; refused, nothing changes.
    bool SetTabladir(const ZCTabladir&);
    bool AddTabladir(const ZCTabladir&);
    bool RemoveTabladir(const ZCTabladir&);
    bool cruzarTabladir(const ZCTabladir&);
    /// The row of the added record; -1 when it was there already.
    int AddDir(zdir);
    bool RemoveAt(int fila);
    void sort(int columna, Qt::SortOrder orden = Qt::AscendingOrder) override;

    // Editing
    EEstadoEdicion GetEstadoEdicion() const;
    unsigned int GetTransaccionEnCurso() const;
    /// Null when it cannot be read.
    ZCClientFicha* GetFicha(const QModelIndex& indice) const { return GetFichaAt(indice.row()); }
    /// Null for other rows than the one under edit.
    ZCClientFicha* GetFichaEdicion(const QModelIndex&) const;
    /// Puts the row under edit. Null when it cannot be, and the user knows why.
    ZCClientFicha* ModificaFicha(const QModelIndex&);
    bool AddNuevaFicha();
    void RemoveNuevaFicha();
    /// Deletes the record of a row. A new one that is being written is dropped.
    bool EliminaFicha(const QModelIndex&);
    bool EliminaFichaAt(int fila);
    /// False when the row stays under edit, and for a new one in which nothing has been written: that goes.
    bool submit() override;
    void revert() override;

    QVariant data(const QModelIndex&, int rol = Qt::DisplayRole) const override;
    bool setData(const QModelIndex&, const QVariant& valor, int rol = Qt::EditRole) override;
    Qt::ItemFlags flags(const QModelIndex&) const override;
    QVariant pieData(int columna, int rol) const { return GetPieData(columna, rol); }

public slots:
    /// The records from this row on, which leave the list; the caller's.
    ZCProcesadorListaClient* onPartir(unsigned int fila);
    ZCProcesadorListaClient* onPartir(const QModelIndex& indice);
    void onQuitar(unsigned int fila) { RemoveAt(int(fila)); }
    void onQuitar(const QModelIndex& indice) { RemoveAt(indice.row()); }
    void onDataChangedFichaEdicion() { RepintaFichaEnEdicion(); }
    /// The cell whose editor is open.
    void SetIndexEdicion(const QModelIndex& index = {}) { m_celda = index; }

protected:
    bool FormateaExpresiones() const override { return false; }

private:
    bool Emite(int signal);
    bool CambiaLista(const std::function<void()>& cambio);
    void Suelta();

    QPointer<ZCPVControlRejilla> m_vista;
    ZCProcesadorListaClient* m_lista = nullptr;
    QPointer<ZCProcesador> m_procesadorVive;
    std::unique_ptr<EdicionFicha> m_edicion;
    QPersistentModelIndex m_celda;
    bool m_ocupada = false;
};
