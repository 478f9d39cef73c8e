/*
 * Builds its menus from two static tables: one gives each menu type a title, an icon and a layout,
 * the other gives each action id its texts, icon and keys. The constructor walks the layout, where
 * a number from 0 up is an action id and a negative one is a separator or an optional group.
 * CreateAction makes the actions and records them in m_mpActions, which is also what
 * RemoveActionsExtra goes by to tell the menu's own actions from the rest. Both tables are read by
 * position, so their rows must stay in the order of the enumerators in the header.
 */
#include "devgui/widgets/ZCMenuListas.h"

#include "devgui/widgets/ZCGestorRecursos.h"

namespace {
using R = ZCGestorRecursos;

/// Null for a text that is not set.
struct AccionDeLista
{
    // The literals are only marked for translation in the table; tr() is applied when an action is
    // made. This one and `estado` are used without a test, so each row has to fill them.
    const char* texto;
    R::EIdIcono icono;
    const char* consejo;
    const char* estado;
    // Translated before it is parsed, so a translation has to be a key sequence as well. It can
    // stand together with `teclaComun`: Alta answers to Ins and also to the key that the platform
    // uses for New.
    const char* tecla = nullptr;
    QKeySequence::StandardKey teclaComun = QKeySequence::UnknownKey;
};

/// In a menu's layout: a separator, and groups that options add, each with the separator before it.
enum { Barra = -1, GrupoModificar = -2, GrupoSalida = -3, GrupoConfiguracion = -4 };

// The rows have no field for the type, so a new type needs its row at the same position as its
// enumerator.
struct MenuDeLista
{
    // Null for the context menus, which then stay without a title.
    const char* titulo;
    EMITipoMapObjeto icono;
    // Ids are written as plain numbers, so moving an enumerator of EAccion changes what the
    // layouts show without any error from the compiler.
    QVector<int> entradas;
};

// clang-format off
const QVector<int> entradasFicha = {0, 1, 2};
// 10 and 11 are left out because GrupoModificar adds them when their option is given; in the same
// way 20 to 22 come with GrupoSalida and 23 and 24 with GrupoConfiguracion. These lists are copied
// into the table below while the program starts, so they must be defined above it.
const QVector<int> entradasLista = {3, 4, 5, 6, 7, 8, 9, GrupoModificar, Barra, 12, Barra, 19, GrupoSalida, GrupoConfiguracion};
// Maestros, Plurales and PluralesDeTodos.
const QVector<int> entradasNavegante = {13, 14, 15};

/// By type.
const MenuDeLista menusDeLista[] = {
    {QT_TRANSLATE_NOOP("ZCMenuListas", "&Ficha"), moFormulario, entradasFicha},
    {QT_TRANSLATE_NOOP("ZCMenuListas", "&Lista"), moRejilla, entradasLista},
    {QT_TRANSLATE_NOOP("ZCMenuListas", "&Navegante"), moEsquema, entradasNavegante},
    {nullptr, moNinguno, {0, 1, 2, Barra, 3, 4, 5, 8, GrupoModificar, GrupoSalida, GrupoConfiguracion}},
    {nullptr, moNinguno, {0, 1, 2, Barra, 3, 4, 5, 8, GrupoModificar, Barra, 16, 17, 18, GrupoSalida, GrupoConfiguracion}},
    {nullptr, moNinguno, {3, 4, 5, 8, GrupoModificar}},
    {"&Lista", moRejilla, entradasLista},
    {"&Ficha", moNinguno, entradasFicha},
    {"&Lista", moNinguno, entradasLista},
    {"&Navegante", moNinguno, entradasNavegante},
    {nullptr, moNinguno, {0, 1, 2, Barra, 4, 8, GrupoModificar}},
    {nullptr, moNinguno, {0, 1, 2, Barra, 4, 8, GrupoModificar, Barra, 16, 17, 18}},
    {QT_TRANSLATE_NOOP("ZCMenuListas", "&Cestas"), moCesta, {16, 17, 18}},
};
// clang-format on
} // namespace

// `opciones` is a sum of EOpcion bits. A bit has no effect when the layout of the type lacks its
// group: MenuFicha ignores all of them.
ZCMenuListas::ZCMenuListas(ETipoMenu tipo, unsigned char opciones, QWidget* padre) : QMenu(padre)
{
    // A type outside the table leaves an empty menu, without title, icon or actions.
    if (tipo < 0 || tipo >= int(std::size(menusDeLista)))
        return;
    const MenuDeLista& menu = menusDeLista[tipo];
    // The rows whose title is a bare literal repeat a text that another row marks for translation
    // in the same context, so tr() finds them as well.
    if (menu.titulo)
        setTitle(tr(menu.titulo));
    if (menu.icono != moNinguno)
        setIcon(GetGestorRecursos()->GetIcono(menu.icono));
    for (int entrada : menu.entradas) {
        switch (entrada) {
        case Barra: addSeparator(); break;
        case GrupoModificar:
            // Both actions hang on the same bit, so they appear together or not at all.
            PonGrupo({{ModificaCampo, ModificarCampo}, {ModificaCampoSi, ModificarCampo}}, opciones);
            break;
        case GrupoSalida:
            // Xml has a bit of its own, while Imprimir and Pdf share one.
            PonGrupo({{Xml, ExportarXml}, {Imprimir, ImprimirYPdf}, {Pdf, ImprimirYPdf}}, opciones);
            break;
        case GrupoConfiguracion:
            PonGrupo({{Restaurar, RestaurarConfiguracion}, {Guardar, GuardarConfiguracion}}, opciones);
            break;
        default: addAction(CreateAction(entrada)); break;
        }
    }
}

// The separator waits for the first action that is really added, so a group without a chosen
// option leaves no stray line. With opciones = 6, which is ExportarXml and ImprimirYPdf,
// GrupoSalida gives a separator, Xml, Imprimir and Pdf, and the other two groups give nothing.
void ZCMenuListas::PonGrupo(std::initializer_list<QPair<EAccion, EOpcion>> grupo, unsigned char opciones)
{
    bool primera = true;
    for (const auto& [accion, opcion] : grupo) {
        if (!(opciones & opcion))
            continue;
        if (primera)
            addSeparator();
        primera = false;
        addAction(CreateAction(accion));
    }
}

// Turns one row into a new action that belongs to this menu. A second call with the same id makes
// a second action and puts it in the place of the first in m_mpActions; the first one, if it is in
// the menu, then counts as foreign for RemoveActionsExtra.
QAction* ZCMenuListas::CreateAction(int id)
{
    // clang-format off
    // By id.
    static const AccionDeLista accionesDeLista[] = {
        {QT_TR_NOOP("&Alta de ficha"), R::tg_add, nullptr, QT_TR_NOOP("Permite dar de alta una ficha de la tabla seleccionada"), QT_TR_NOOP("Ins"), QKeySequence::New},
        {QT_TR_NOOP("&Modificación de ficha"), R::tg_edit, nullptr, QT_TR_NOOP("Permite modificar una ficha de la tabla seleccionada")},
        {QT_TR_NOOP("&Baja de ficha"), R::tg_delete, nullptr, QT_TR_NOOP("Permite dar de baja las fichas seleccionadas de la tabla seleccionada"), nullptr, QKeySequence::Delete},
        {QT_TR_NOOP("&Invertir"), R::tl_invertirlista, QT_TR_NOOP("Invertir"), QT_TR_NOOP("Invierte registros de una lista")},
        {QT_TR_NOOP("&Filtrar"), R::tl_filtrar, QT_TR_NOOP("Filtrar"), QT_TR_NOOP("Filtra registros de una lista"), QT_TR_NOOP("Ctrl+F3")},
        {QT_TR_NOOP("&Ordenar"), R::tl_ordenar, QT_TR_NOOP("Ordenar"), QT_TR_NOOP("Ordena registros de una lista")},
        {QT_TR_NOOP("&Partir"), R::tl_partir, QT_TR_NOOP("Partir"), QT_TR_NOOP("Parte la lista en dos sublistas"), QT_TR_NOOP("Ctrl+F5")},
        {QT_TR_NOOP("&Multipartir"), R::tl_multipartir, QT_TR_NOOP("Multipartir"), QT_TR_NOOP("Multiparte la lista en varias sublistas")},
        {QT_TR_NOOP("Q&uitar de la lista el seleccionado"), R::tl_quitarfichalista, QT_TR_NOOP("Quitar de la lista"), QT_TR_NOOP("Quita de la lista el elemento seleccionado")},
        {QT_TR_NOOP("&Campos duplicados..."), R::tl_camposduplicados, QT_TR_NOOP("Campos duplicados"), QT_TR_NOOP("Crea una lista con los que tengan un campo idéntico")},
        {QT_TR_NOOP("&Modificar campo..."), R::tl_modificarcampo, QT_TR_NOOP("Modificar campo"), QT_TR_NOOP("Modifica un campo en todas las fichas de la lista")},
        {QT_TR_NOOP("M&odificar campo si..."), R::tl_modificarcampocond, QT_TR_NOOP("Modificar campo"), QT_TR_NOOP("Modifica un campo en todas las fichas de la lista que cumplan una condición")},
        {QT_TR_NOOP("&Generar vista con los seleccionados"), R::tl_multiselgetvista, QT_TR_NOOP("Generar vista con los seleccionados"), QT_TR_NOOP("Genera vista con los registros seleccionados")},
        {QT_TR_NOOP("&Maestros..."), R::tl_navegarmaestros, nullptr, QT_TR_NOOP("Crea una nueva lista con las fichas de los maestros")},
        {QT_TR_NOOP("&Plurales"), R::tl_navegarhistoricosuno, nullptr, QT_TR_NOOP("Presenta plurales de la ficha"), QT_TR_NOOP("F4")},
        {QT_TR_NOOP("Plurales de &todos..."), R::tl_navegarhistoricostodos, nullptr, QT_TR_NOOP("Presenta plurales de todas las fichas")},
        {QT_TR_NOOP("Enviar seleccionadas a la cesta"), R::tl_enviaracesta, nullptr, QT_TR_NOOP("Envía las fichas seleccionadas a la cesta")},
        {QT_TR_NOOP("Enviar todas a la cesta"), R::tl_enviartodosacesta, nullptr, QT_TR_NOOP("Envía todas las fichas de la lista a la cesta")},
        {QT_TR_NOOP("Abrir cestas"), R::tl_abrircestas, nullptr, QT_TR_NOOP("Abre las cestas de la tabla en curso")},
        {QT_TR_NOOP("&Generar vista con otro visor"), R::tl_generarvista, QT_TR_NOOP("Generar vista de toda la lista con otro visor"), QT_TR_NOOP("Generar vista de toda la lista con otro visor")},
        {QT_TR_NOOP("Exportar a &Xml"), R::tl_exportarxml, QT_TR_NOOP("Exportar xml"), QT_TR_NOOP("Exportar xml")},
        {QT_TR_NOOP("&Imprimir"), R::tg_imprimir, QT_TR_NOOP("Imprimir"), QT_TR_NOOP("Imprimir")},
        {QT_TR_NOOP("&Exportar a pdf"), R::tg_print_pdf, QT_TR_NOOP("Exportar a pdf"), QT_TR_NOOP("Exportar a fichero pdf")},
        {QT_TR_NOOP("&Restaurar configuración"), R::tg_deshacer, QT_TR_NOOP("Restaurar configuración"), QT_TR_NOOP("Restaurar configuración de la disposición de la rejilla")},
        {QT_TR_NOOP("&Guardar configuración"), R::tg_guardar, QT_TR_NOOP("Guardar configuración"), QT_TR_NOOP("Guardar configuración de la disposición de la rejilla")},
    };
    // clang-format on
    static_assert(std::size(accionesDeLista) == NumeroDeAcciones);
    // The marks of a layout are negative, so they end here too if they are passed as ids.
    if (id < 0 || id >= int(std::size(accionesDeLista)))
        return nullptr;
    const AccionDeLista& datos = accionesDeLista[id];
    auto* accion = new QAction(GetGestorRecursos()->GetIcono(datos.icono), tr(datos.texto), this);
    if (datos.consejo)
        accion->setToolTip(tr(datos.consejo));
    accion->setStatusTip(tr(datos.estado));
    QList<QKeySequence> teclas;
    if (datos.tecla)
        teclas << QKeySequence(tr(datos.tecla), QKeySequence::NativeText);
    if (datos.teclaComun != QKeySequence::UnknownKey)
        teclas << QKeySequence(datos.teclaComun);
    // Without keys the action keeps Qt's defaults for context and repetition.
    if (!teclas.isEmpty()) {
        accion->setShortcuts(teclas);
        // The keys work only while a widget that holds the action has the focus, so several lists
        // in one window can use the same ones without a clash.
        accion->setShortcutContext(Qt::WidgetShortcut);
        // A key that is held down triggers the action once.
        accion->setAutoRepeat(false);
    }
    m_mpActions.insert(id, accion);
    return accion;
}

// Whatever m_mpActions does not hold goes, and that includes the separators, because addSeparator
// does not record them there. The actions are taken out of the menu but not deleted.
void ZCMenuListas::RemoveActionsExtra()
{
    const QList<QAction*> propias = m_mpActions.values();
    // actions() returns a copy of the list, so removing during the loop does not disturb it.
    for (QAction* accion : actions())
        if (!propias.contains(accion))
            removeAction(accion);
}

#include "moc_ZCMenuListas.cpp"
