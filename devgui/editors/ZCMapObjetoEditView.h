#pragma once

#include "devgui/editors/Edicion.h"

#include <QList>
#include <QMainWindow>
#include <QUndoStack>

#include <memory>

/// Base of every window that edits one project object with its sub-objects. It hears of every change, wherever it is
/// made, and turns it into a hook of its own; makes an undo step of what others change in its object; and keeps its
/// layout. Its object belongs to the box: when that goes, so does the window.
class ZCMapObjetoEditView : public QMainWindow, public ZCView
{
    Q_OBJECT
public:
    explicit ZCMapObjetoEditView(ZCMapObjeto* objeto, QWidget* parent = nullptr,
                                 Qt::WindowFlags flags = Qt::WindowFlags());
    ~ZCMapObjetoEditView() override;

    /// Null when it has gone.
    ZCMapObjeto* GetMapObjeto() const { return m_objeto; }
    QUndoStack* GetUndoStack() const { return m_undoStack; }

    /// Those who override it call the base first: it does a rebuild that is due.
    virtual void SelectMapObjeto(ZCMapObjeto*);
    /// What is selected in it now; the edited object without anything else.
    virtual ZCMapObjeto* GetMapObjetoElegido() const { return m_objeto; }
    /// All that are marked, where several can be.
    virtual QList<ZCMapObjeto*> GetMapObjetosElegidos() const { return {GetMapObjetoElegido()}; }
    /// Called once when widgets, toolbars and docks exist.
    virtual void OnViewCreated();
    /// Builds the content anew from the edited object.
    virtual void Reset();
    virtual void Cortar();
    virtual void Copiar() const;
    virtual void Pegar(bool adaptar);
    virtual bool IsCortarEnabled() const;
    virtual bool IsCopiarEnabled() const;
    virtual bool IsPegarEnabled() const;
    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;
    virtual void OnUpdateViewMOInsertado(const ZCMapObjeto*);
    virtual void OnUpdateViewMOModificado(const ZCMapObjeto*, int propiedad, EPropiedadComun);
    virtual void OnUpdateViewMOOrdenFisicoModificado(const ZCMapObjeto*);
    virtual void OnUpdateViewMOPreBorrado(const ZCMapObjeto*);
    virtual void OnUpdateViewMOBorrado(const ZCMapObjeto* dueno);
    virtual void OnUpdateViewPreUndo(ZCMapObjeto*, int code, EMITipoMapObjeto);
    virtual void OnUpdateViewPreUndoModificar(ZCMapObjeto*, int propiedad, EPropiedadComun);
    virtual void OnUpdateViewUndo(const ZCMapObjeto*);

public slots:
    virtual void onSubObjetoAdded(ZCMapObjeto*);
    virtual void onSubObjetoDeleted(ZCMapObjeto*);

public:
    void LoadSettings();
    void SaveSettings() const;
    QString GetPathSettings() const;
    /// Copies one property of `fuente` onto the other objects of its kind in the list.
    void ModificaMapObjetos(const QList<ZCMapObjeto*>& objetos, const ZCMapObjeto* fuente, int propiedad,
                            EPropiedadComun);

    /// The open window of an object; null when there is none.
    static ZCMapObjetoEditView* GetVentana(const ZCMapObjeto*);
    /// Where a change of an object, made outside its window, becomes an undo step: the stack of the open window that
    /// records it, else that of the main window. Null without one.
    static QUndoStack* GetPila(const ZCMapObjeto*);
    /// How the undo step of a changed property is called.
    static QString GetTextoModificar(const ZCMapObjeto*, int propiedad, EPropiedadComun);

signals:
    void onMapObjetoSelectChange(ZCMapObjeto* pMO);
    void selectionChanged();
    void addedSubObjetoVIP(ZCMapObjeto* pMO);
    void deletedSubObjetoVIP(ZCMapObjeto* pMO);
    /// People want the window of an object that is shown here.
    void objetoPropiedades(ZCMapObjeto* pMO);
    /// A main object was made here, for the program to file.
    void objetoNuevo(ZCMapObjeto* pMO);

protected:
    /// Whether an object is the edited one or lies below it.
    bool EstaDentro(const ZCMapObjeto*) const;
    /// Inside, or used by the edited object.
    bool EsRelacionado(const ZCMapObjeto*) const;
    /// Whoever can mark several marks them all.
    virtual void SelectPegados(const QList<ZCMapObjeto*>& pegados) { SelectMapObjeto(pegados.last()); }
    /// Reset() once control is back in the event loop, or when the window is shown: many changes, one rebuild.
    void PideReset();
    void showEvent(QShowEvent*) override;

    QPointer<ZCMapObjeto> m_objeto;
    QUndoStack* m_undoStack;

private:
    void ResetPendiente();
    void HazReset();
    bool RegistraCambios() const;
    bool Registra(const ZCMapObjeto* dueno) const;
    void PreRecarga(const ZCMapObjeto*);
    void Recarga(const AvisoVista&);
    void OnObjetoDeleted(const ZCMapObjeto*);
    void Cierra();

    bool m_borradoRelacionado = false; ///< something that the object uses or holds is about to go
    std::unique_ptr<ZCUndoCommandMO> m_pendiente;
    CaminoObjeto m_camino;    ///< to the edited object
    bool m_enRecarga = false; ///< what encloses it is being made anew
    bool m_creada = false;
    bool m_resetPendiente = false;
};
