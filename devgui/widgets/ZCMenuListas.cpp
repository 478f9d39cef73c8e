#include "devgui/widgets/ZCMenuListas.h"

#include "devgui/widgets/ZCGestorRecursos.h"

namespace {
using R = ZCGestorRecursos;

/// Null for a text that is not set.
struct AccionDeLista
{
    const char* texto;
    R::EIdIcono icono;
    const char* consejo;
    const char* estado;
    const char* tecla = nullptr;
    QKeySequence::StandardKey teclaComun = QKeySequence::UnknownKey;
};

#define T(texto) QT_TRANSLATE_NOOP("ZCMenuListas", texto)
// clang-format off
/// By id.
const AccionDeLista accionesDeLista[] = {
    {T("&Alta de ficha"), R::tg_add, nullptr, T("Permite dar de alta una ficha de la tabla seleccionada"), T("Ins"), QKeySequence::New},
    {T("&Modificación de ficha"), R::tg_edit, nullptr, T("Permite modificar una ficha de la tabla seleccionada")},
    {T("&Baja de ficha"), R::tg_delete, nullptr, T("Permite dar de baja las fichas seleccionadas de la tabla seleccionada"), nullptr, QKeySequence::Delete},
    {T("&Invertir"), R::tl_invertirlista, T("Invertir"), T("Invierte registros de una lista")},
    {T("&Filtrar"), R::tl_filtrar, T("Filtrar"), T("Filtra registros de una lista"), T("Ctrl+F3")},
    {T("&Ordenar"), R::tl_ordenar, T("Ordenar"), T("Ordena registros de una lista")},
    {T("&Partir"), R::tl_partir, T("Partir"), T("Parte la lista en dos sublistas"), T("Ctrl+F5")},
    {T("&Multipartir"), R::tl_multipartir, T("Multipartir"), T("Multiparte la lista en varias sublistas")},
    {T("Q&uitar de la lista el seleccionado"), R::tl_quitarfichalista, T("Quitar de la lista"), T("Quita de la lista el elemento seleccionado")},
    {T("&Campos duplicados..."), R::tl_camposduplicados, T("Campos duplicados"), T("Crea una lista con los que tengan un campo idéntico")},
    {T("&Modificar campo..."), R::tl_modificarcampo, T("Modificar campo"), T("Modifica un campo en todas las fichas de la lista")},
    {T("M&odificar campo si..."), R::tl_modificarcampocond, T("Modificar campo"), T("Modifica un campo en todas las fichas de la lista que cumplan una condición")},
    {T("&Generar vista con los seleccionados"), R::tl_multiselgetvista, T("Generar vista con los seleccionados"), T("Genera vista con los registros seleccionados")},
    {T("&Maestros..."), R::tl_navegarmaestros, nullptr, T("Crea una nueva lista con las fichas de los maestros")},
    {T("&Plurales"), R::tl_navegarhistoricosuno, nullptr, T("Presenta plurales de la ficha"), T("F4")},
    {T("Plurales de &todos..."), R::tl_navegarhistoricostodos, nullptr, T("Presenta plurales de todas las fichas")},
    {T("Enviar seleccionadas a la cesta"), R::tl_enviaracesta, nullptr, T("Envía las fichas seleccionadas a la cesta")},
    {T("Enviar todas a la cesta"), R::tl_enviartodosacesta, nullptr, T("Envía todas las fichas de la lista a la cesta")},
    {T("Abrir cestas"), R::tl_abrircestas, nullptr, T("Abre las cestas de la tabla en curso")},
    {T("&Generar vista con otro visor"), R::tl_generarvista, T("Generar vista de toda la lista con otro visor"), T("Generar vista de toda la lista con otro visor")},
    {T("Exportar a &Xml"), R::tl_exportarxml, T("Exportar xml"), T("Exportar xml")},
    {T("&Imprimir"), R::tg_imprimir, T("Imprimir"), T("Imprimir")},
    {T("&Exportar a pdf"), R::tg_print_pdf, T("Exportar a pdf"), T("Exportar a fichero pdf")},
    {T("&Restaurar configuración"), R::tg_deshacer, T("Restaurar configuración"), T("Restaurar configuración de la disposición de la rejilla")},
    {T("&Guardar configuración"), R::tg_guardar, T("Guardar configuración"), T("Guardar configuración de la disposición de la rejilla")},
};
// clang-format on
#undef T

/// In a menu's layout: a separator, and groups that options add, each with the separator before it.
enum { Barra = -1, GrupoModificar = -2, GrupoSalida = -3, GrupoConfiguracion = -4 };

struct MenuDeLista
{
    const char* titulo;
    EMITipoMapObjeto icono;
    QVector<int> entradas;
};

// clang-format off
const QVector<int> entradasFicha = {0, 1, 2};
const QVector<int> entradasLista = {3, 4, 5, 6, 7, 8, 9, GrupoModificar, Barra, 12, Barra, 19, GrupoSalida, GrupoConfiguracion};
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

ZCMenuListas::ZCMenuListas(ETipoMenu tipo, unsigned char opciones, QWidget* padre) : QMenu(padre), m_tipo(tipo)
{
    if (tipo < 0 || tipo >= int(std::size(menusDeLista)))
        return;
    const MenuDeLista& menu = menusDeLista[tipo];
    if (menu.titulo)
        setTitle(tr(menu.titulo));
    if (menu.icono != moNinguno)
        setIcon(GetGestorRecursos()->GetIcono(menu.icono));
    for (int entrada : menu.entradas) {
        switch (entrada) {
        case Barra: addSeparator(); break;
        case GrupoModificar:
            PonGrupo({{ModificaCampo, ModificarCampo}, {ModificaCampoSi, ModificarCampo}}, opciones);
            break;
        case GrupoSalida:
            PonGrupo({{Xml, ExportarXml}, {Imprimir, ImprimirYPdf}, {Pdf, ImprimirYPdf}}, opciones);
            break;
        case GrupoConfiguracion:
            PonGrupo({{Restaurar, RestaurarConfiguracion}, {Guardar, GuardarConfiguracion}}, opciones);
            break;
        default: addAction(CreateAction(entrada)); break;
        }
    }
}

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

QAction* ZCMenuListas::CreateAction(int id)
{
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
    if (!teclas.isEmpty()) {
        accion->setShortcuts(teclas);
        accion->setShortcutContext(Qt::WidgetShortcut);
    }
    m_mpActions.insert(id, accion);
    return accion;
}

void ZCMenuListas::RemoveActionsExtra()
{
    const QList<QAction*> propias = m_mpActions.values();
    for (QAction* accion : actions())
        if (!propias.contains(accion))
            removeAction(accion);
}

#include "moc_ZCMenuListas.cpp"
