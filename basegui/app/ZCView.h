#pragma once

/// Codes of the changes that views are told of, with what they carry in a1 to a6.
enum ETipoNotificacionVista {
    NotificacionPreInsertar = 0, ///< a1 where, a2 points to the new kind
    NotificacionInsertado = 1,   ///< a1 the new object
    NotificacionPreModificar =
        2, ///< a1 the object, a2 points to the property index, a3 to the common property (-1: none)
    NotificacionModificado = 3,
    NotificacionPreBorrar = 4,      ///< a1 the object
    NotificacionBorrado = 5,        ///< a1 its container
    NotificacionPreOrdenFisico = 6, ///< a1 where
    NotificacionOrdenFisico = 7,
    NotificacionPreRecargaObjeto = 8, ///< undo or redo of an object
    NotificacionRecargaObjeto = 9,    ///< a1 the object, a2 points to the identifier, a3 to the kind to select
    NotificacionPreRecargaProyecto = 10,
    NotificacionRecargaProyecto = 11
};

/// Observer of changes, second base of everything that shows what others may change. A view takes part from its
/// construction to its destruction. GUI thread only.
class ZCView
{
public:
    ZCView();
    virtual ~ZCView();
    ZCView(const ZCView&) = delete;
    ZCView& operator=(const ZCView&) = delete;

    /// Tells every view but the sender, before it returns; a null sender reaches all. Views may be made or destroyed
    /// while the notice is on its way: new ones do not get it.
    void NotificaUpdate(ZCView* sender, int code, void* a1 = nullptr, void* a2 = nullptr, void* a3 = nullptr,
                        void* a4 = nullptr, void* a5 = nullptr, void* a6 = nullptr) const;
    static void NotificaVistas(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6);

    virtual void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6);
};
