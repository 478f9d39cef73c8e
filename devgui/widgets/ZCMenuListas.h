#pragma once

#include <QMap>
#include <QMenu>

/// The menus that the client itself has for records and their lists. It only makes the actions; their owner finds them
/// by id and connects them.
class ZCMenuListas : public QMenu
{
    Q_OBJECT
public:
    enum ETipoMenu {
        MenuFicha = 0, ///< for menu bars, with an icon
        MenuLista,
        MenuNavegante,
        ContextoLista,
        ContextoListaConCestas,
        ContextoSinEdicion,
        MenuListaExtendida,
        MenuFichaSinIcono,
        MenuListaSinIcono,
        MenuNaveganteSinIcono,
        ContextoArbol,
        ContextoArbolConCestas,
        MenuCestas
    };
    /// What a menu has besides, where its type has a place for it.
    enum EOpcion {
        ModificarCampo = 1,
        ExportarXml = 2,
        ImprimirYPdf = 4,
        RestaurarConfiguracion = 8,
        GuardarConfiguracion = 16
    };
    enum EAccion {
        Alta = 0,
        Modificacion,
        Baja,
        Invertir,
        Filtrar,
        Ordenar,
        Partir,
        Multipartir,
        Quitar,
        Duplicados,
        ModificaCampo,
        ModificaCampoSi,
        VistaSeleccionados,
        Maestros,
        Plurales,
        PluralesDeTodos,
        SeleccionadasACesta,
        TodasACesta,
        AbrirCestas,
        OtroVisor,
        Xml,
        Imprimir,
        Pdf,
        Restaurar,
        Guardar,
        NumeroDeAcciones
    };

    ZCMenuListas(ETipoMenu tipo, unsigned char opciones, QWidget* padre);

    /// Made, but not put into the menu. Null for an unknown id.
    QAction* CreateAction(int id);
    /// Takes out separators and what others have added.
    void RemoveActionsExtra();

    QMap<int, QAction*> m_mpActions; ///< by `EAccion`

private:
    /// The actions whose option is given, after a separator.
    void PonGrupo(std::initializer_list<QPair<EAccion, EOpcion>> grupo, unsigned char opciones);
};
