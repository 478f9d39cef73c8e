/*
 * Checks objects of an application for settings that are valid but leave the user with nothing, or
 * with a surprise. Each GetErrores function takes one object and a ZCMapErrorInfo, reads the
 * object's properties and neighbours, and attaches a translated message to the property where the
 * developer can put it right. Columns, titan columns and form controls pack their editor into an
 * EditorDeValor and share ControlaEditor, which passes content behind a link on to
 * ControlaBusqueda. Deletion forms and menus are searched recursively with a set of visited
 * objects that lives for one question only. Nothing is kept between calls, so the checks can run
 * in any order, but most read the object and info without testing them for null.
 */
#include "core/kinds/SinEfecto.h"

#include "core/formula/Funciones.h"
#include "core/formula/ResultadoFormula.h"
#include "core/kinds/Actualizacion.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/ControlInforme.h"
#include "core/kinds/Dock.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/LoEscrito.h"
#include "core/kinds/Marco.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/SeccionInforme.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/script/ScriptDeObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QSet>

#include <algorithm>

// Forms that delete

namespace {

using Vistos = QSet<const ZCMapObjeto*>;

// The commands listed, and any with a negative value, only accept or cancel. Whatever else a
// control has as its command makes PuedeEliminar assume that the form may delete, so a new command
// that merely accepts or cancels has to be added here.
bool SoloAceptaOCancela(const ZCMapObjeto* control)
{
    switch (GetComandoControl(control)) {
    case cmdAceptar:
    case cmdAceptarControlado:
    case cmdAceptarSinCerrar:
    case cmdCancelar:
    case cmdCancelarControlado: return true;
    default: return int(GetComandoControl(control)) < 0;
    }
}

// Leans towards true, as a false answer becomes an error for the developer. Recursion goes through
// the forms used inside this one, and `vistos` is shared by the whole search.
bool PuedeEliminar(const ZCMapObjeto* vista, Vistos& vistos)
{
    // Forms may contain each other: if A uses B and B uses A, the second visit to A ends here.
    // False is right for a form seen before, because the search stops at the first true, so that
    // form either gave nothing or is still being examined further up.
    if (!vista || vistos.contains(vista))
        return false;
    vistos.insert(vista);
    // What QML or an event does is not examined. Having either is enough to give the form the
    // benefit of the doubt.
    if (vista->GetTipo() == moFormularioQML || vista->GetNumeroObjetos(moEventoSlot) > 0 ||
        vista->GetNumeroObjetos(moEventoConnect) > 0)
        return true;
    // The command counts only where the control shows that property. For the others the type of
    // menu button decides, and any but btnNinguno may offer deletion.
    for (const ZCMapObjeto* control : GetSubObjetos(vista, moControl))
        if (control->IsVisiblePropiedad(Control_Comando) ? !SoloAceptaOCancela(control)
                                                         : GetTipoMenuBotonControl(control) != btnNinguno)
            return true;
    // A button may also sit in a form nested in this one. Types that are not EsAparcable are
    // dropped before they are resolved, and a nested view counts only if its origin is a single
    // record (odFicha), as a list inside the form does not delete the form's own record.
    QList<ZCIdentificadorTotal> usados;
    vista->GetObjetosQueUsas(usados);
    return std::any_of(usados.cbegin(), usados.cend(), [&](const ZCIdentificadorTotal& usado) {
        ZCIdentificadorRef tabla;
        const ZCMapObjeto* dentro = ZCMapObjeto::EsAparcable(usado.GetTipo()) ? usado.GetMapObjeto() : nullptr;
        return dentro && dentro->GetOrigen(tabla) == odFicha && PuedeEliminar(dentro, vistos);
    });
}

} // namespace

QString PorqueNoElimina(const ZCMapObjeto* vista)
{
    Vistos vistos;
    // Without a form there is nothing to blame, so null gives the same empty text as a form that
    // can delete.
    if (!vista || PuedeEliminar(vista, vistos))
        return {};
    const QString texto = ZCMapObjeto::tr("%1 no elimina la ficha: le falta un botón «Eliminar». Añada un botón a ese "
                                          "formulario y elija «Eliminar controlado» en su "
                                          "«Comando»; el asistente de formularios lo pone con «Añadir botón»");
    return texto.arg(vista->GetIdentificador().GetTexto());
}

void ControlaFormularioBaja(int propiedad, const ZCIdentificadorTotal& formulario, ZCMapErrorInfo* info)
{
    // An identifier that resolves to no object gives an empty text, and so no error from here.
    const QString error = PorqueNoElimina(formulario.GetMapObjeto());
    if (!error.isEmpty())
        info->AddErrorPropiedad(propiedad, error);
}

// Frames that open nothing

/// Menus show the name of what they open, and nothing without one.
void GetErroresLanzadorAction(const ZCMapObjeto* lanzador, ZCMapErrorInfo* info)
{
    // Only launchers placed directly in a menu are examined, and only those of the menu or action
    // style. The parent is used without a test, so the launcher must already hang from one.
    const bool esMenu = GetEstiloLanzadorAction(lanzador) == lanMenu;
    if (lanzador->GetObjetoPadre()->GetTipo() != moMenu || (!esMenu && GetEstiloLanzadorAction(lanzador) != lanAccion))
        return;
    const ZCMapObjeto* abre = esMenu ? GetEstibador()->GetObjeto(moMenu, GetMenuLanzadorAction(lanzador))
                                     : GetEstibador()->GetObjeto(moAction, GetActionLanzadorAction(lanzador));
    // A target that cannot be found is passed over: only one that exists and has no name is
    // reported, on whichever of the two properties points to it.
    if (abre && abre->GetNombre().isEmpty())
        info->AddErrorPropiedad(
            esMenu ? LanzadorAction_Menu : LanzadorAction_Accion,
            ZCMapObjeto::tr("%1 no se ve en el menú: le falta el «Nombre»").arg(abre->GetIdentificador().GetTexto()));
}

// Follows submenus until some launcher has an action. It is enough that the action's identifier is
// filled in; whether it resolves is not looked at. A menu that contains itself, directly or
// through others, ends at `vistos`.
static bool AbreAlgo(const ZCMapObjeto* menu, Vistos& vistos)
{
    if (!menu || vistos.contains(menu))
        return false;
    vistos.insert(menu);
    const ZCSublista lanzadores = GetSubObjetos(menu, moLanzadorAction);
    return std::any_of(lanzadores.begin(), lanzadores.end(), [&](const ZCMapObjeto* lanzador) {
        switch (GetEstiloLanzadorAction(lanzador)) {
        case lanAccion: return !GetActionLanzadorAction(lanzador).IsEmpty();
        case lanMenu: return AbreAlgo(GetEstibador()->GetObjeto(moMenu, GetMenuLanzadorAction(lanzador)), vistos);
        default: return false;
        }
    });
}

bool AbreAlgoMarco(const ZCMapObjeto* marco)
{
    // One set serves the main menu and all the toolbars. That is sound because the search stops at
    // the first success: a menu met again has already been found to open nothing.
    Vistos vistos;
    if (!GetFormularioMarco(marco).IsEmpty() || marco->GetNumeroObjetos(moEventoSlot) > 0 ||
        marco->GetNumeroObjetos(moEventoConnect) > 0 ||
        AbreAlgo(GetEstibador()->GetObjeto(moMenu, GetMenuMarco(marco)), vistos))
        return true;
    const ZCSublista docks = GetSubObjetos(marco, moDock);
    // Anything in a dock other than a toolbar counts as opened by being there, while a toolbar
    // needs a launcher that leads somewhere. A dock whose object cannot be found counts for
    // nothing.
    return std::any_of(docks.begin(), docks.end(), [&](const ZCMapObjeto* dock) {
        const ZCMapObjeto* objeto = GetIdObjetoDock(dock).GetMapObjeto();
        return objeto && (objeto->GetTipo() != moToolbar || AbreAlgo(objeto, vistos));
    });
}

// Inheritance is followed through all levels: if C inherits from B and B from A, both A and B are
// inherited by another. The box itself is left out of the comparison.
bool EsHeredadaPorOtra(const ZCMapCaja* caja)
{
    const auto cajas = GetEstibador()->GetCajasAplicacion();
    return std::any_of(cajas.begin(), cajas.end(), [caja](const ZCMapCaja* otra) {
        return otra != caja && otra->HeredasDeLaCaja_Recursivo(caja->GetIdentificador());
    });
}

QString ComoSeAbreUnaLista()
{
    return ZCMapObjeto::tr(
        "Para que se pueda abrir una lista, cree en el proyecto de la aplicación una búsqueda con su "
        "«Tabla asociada» y un componente que lea un índice, y una acción con «Nombre» que dispare la "
        "búsqueda («Objeto 1») y la lista («Objeto 2»). Ponga la acción en el menú del marco AUTOEXEC.");
}

// The text begins with a full stop and a space because it is meant to be appended to a sentence
// that has none. It is empty unless the control is a data view and the table of its form has at
// least one moHistorico.
QString ComoSeVeUnaLista(const ZCMapObjeto* control)
{
    const ZCMapObjeto* tabla = GetTablaAsociada(control->GetObjetoPadre());
    if (GetTipoControl(control) != ctVistaDeDatos || !tabla || !tabla->GetNumeroObjetos(moHistorico))
        return {};
    const QString texto = ZCMapObjeto::tr(
        ". Para una lista, cree un proceso de %1, con «Ficha» en su «Origen», «Lista» en su «Destino» y lo que "
        "muestra en «Tabla destino», y en él una línea «%2» con «%3» dentro. Elíjalo aquí, y la lista en «Objeto 2»");
    return texto.arg(tabla->GetIdentificador().GetTexto(), GetDescripcionComandoInstruccion(ciCargarHistorico),
                     GetDescripcionComandoInstruccion(ciAddListaSalida));
}

void GetErroresMarco(const ZCMapObjeto* marco, ZCMapErrorInfo* info)
{
    // Only the frame with which its box starts is responsible for opening something. A box that
    // another one inherits from is excused, since the heir can bring the frame that opens things.
    const ZCMapCaja* caja = marco->GetCaja();
    if (!caja || GetMarcoInicio(caja) != marco || AbreAlgoMarco(marco) || EsHeredadaPorOtra(caja))
        return;
    // Complains only once there is something that could be opened, so a project that has just been
    // started stays without this error. The first kind with a visible object settles it, and the
    // return keeps the message from being repeated for every kind.
    for (int kind = 0; kind < moNumeroDeTipos; ++kind)
        if (ZCMapObjeto::EsAparcable(EMITipoMapObjeto(kind)) &&
            !GetObjetosVisibles(marco, EMITipoMapObjeto(kind)).isEmpty()) {
            info->AddErrorPropiedad(
                Marco_MenuPrincipal,
                ZCMapObjeto::tr("No se puede abrir nada de la aplicación. %1").arg(ComoSeAbreUnaLista()));
            return;
        }
}

// Editors, of forms and lists

namespace {

/// What an editor or a field is for. A moment has a date and an hour.
enum EClaseDeValor { valorOtro = 0, valorTexto = 1, valorNumero = 2, valorFecha = 4, valorHora = 8, valorMomento = 12 };

// What ControlaEditor has to know, whatever kind of object the editor belongs to. Callers fill it
// by position, so the order of the fields must not change without them. `tabla` is the one over
// whose records `contenido` is read; faults in looking up go to `propiedadContenido` and a wrong
// type to `propiedadEditor`.
struct EditorDeValor
{
    const ZCMapObjeto* objeto;
    int propiedadContenido, propiedadEditor;
    ZCFormula contenido;
    const ZCMapObjeto* tabla;
    EClaseDeValor clase;  ///< valorOtro for an editor that follows its field
    bool busca;           ///< behind a link people write in it what the linked record has there, which looks that up
    bool cerrado = false; ///< it may show more than the field keeps
};

// No field at all is treated as tcObjeto, which ends in valorOtro, and ControlaEditor then makes
// no comparison. Yes or no counts as a number, so a numeric editor on such a field is accepted.
EClaseDeValor GetClaseDeValor(const ZCMapObjeto* campo)
{
    switch (campo ? GetTipoCampo(campo) : tcObjeto) {
    case tcAlfa256:
    case tcAlfa128:
    case tcAlfa64:
    case tcAlfa40:
    case tcAlfaLatin1:
    case tcAlfaUtf16:
    case tcFormulaAlfabetica: return valorTexto;
    case tcNumerico:
    case tcBooleano:
    case tcFormulaNumerica: return valorNumero;
    case tcFecha:
    case tcFormulaFecha: return valorFecha;
    case tcHora: return valorHora;
    case tcTiempo:
    case tcFormulaTiempo: return valorMomento;
    default: return valorOtro;
    }
}

// The default covers valorTexto. valorOtro would read as texts too, but ControlaEditor rules it
// out before asking for a name.
QString NombreDeClase(EClaseDeValor clase)
{
    switch (clase) {
    case valorNumero: return ZCMapObjeto::tr("números");
    case valorFecha: return ZCMapObjeto::tr("fechas");
    case valorHora: return ZCMapObjeto::tr("horas");
    case valorMomento: return ZCMapObjeto::tr("fechas con hora");
    default: return ZCMapObjeto::tr("textos");
    }
}

// `visible` is the field seen behind the link. When it is empty the content is the link itself,
// there is nothing to look up by, and the function returns.
void ControlaBusqueda(const EditorDeValor& e, const ZCMapObjeto* enlace, const ZCIdentificadorPrimario& visible,
                      ZCMapErrorInfo* info)
{
    const ZCMapObjeto* tabla = visible.IsEmpty() ? nullptr : GetMapTablaEnlazada(enlace);
    if (!tabla)
        return;
    QString error;
    // The extension comes first because an index would not help there. Otherwise the linked table
    // must be searchable by the visible field, unless the editor has subindexers of its own, which
    // excuse it from that test.
    if (GetTipoCampoPuntero(enlace) == cpMaestroExtension)
        error = ZCMapObjeto::tr("Lo de una extensión se escribe en su formulario.");
    else if (GetSubObjetos(e.objeto, moSubindexador).isEmpty() && !SeBuscaPor(tabla, visible))
        error = ZCMapObjeto::tr("No se puede buscar por «%1»: le falta un índice en %2.")
                    .arg(GetCampoByIDPrimario(tabla, visible)->GetNombre(), tabla->GetNombre());
    if (error.isEmpty())
        return;
    // The way to make something display only differs for each kind of object, so the advice names
    // the property that the developer will find in this one.
    const EMITipoMapObjeto kind = e.objeto->GetTipo();
    const QString siSoloSeMuestra = kind == moColumna ? ZCMapObjeto::tr("Si solo se muestra, quítele «Editable cuerpo»")
                                    : kind == moTitanCol
                                        ? ZCMapObjeto::tr("Si solo se muestra, ponga «Ninguno» como editor")
                                        : ZCMapObjeto::tr("Si solo se muestra, ponga 1 en «Sólo lectura»");
    info->AddErrorPropiedad(e.propiedadContenido, error + QLatin1Char(' ') + siSoloSeMuestra);
}

/// A field may have got another type since.
void ControlaEditor(const EditorDeValor& e, ZCMapErrorInfo* info)
{
    ZCIdentificadorPrimario visible;
    const ZCMapObjeto* enlace = GetCampoPunteroFormula(e.contenido, e.tabla, &visible);
    // Behind a link, what is written serves to find the linked record and is not stored in the
    // field seen. Comparing types would make no sense, so this branch returns whether or not it
    // has checked the search.
    if (enlace) {
        if (e.busca)
            ControlaBusqueda(e, enlace, visible, info);
        return;
    }
    int especial = 0;
    const ZCMapObjeto* campo = GetCampoFormula(e.contenido, e.tabla, especial);
    const EClaseDeValor guarda = GetClaseDeValor(campo);
    // The classes are bits, a moment being 4 + 8 = 12. An editor open for writing must not offer
    // more than the field keeps: a moment editor on a date field gives 4 & 12 = 4, not 12, and is
    // reported, while a date editor on a moment field gives 12 & 4 = 4 and passes. A closed one
    // needs only a bit in common, so the first case passes too, but an hour editor on a date field
    // gives 4 & 8 = 0 and is reported either way.
    if (guarda != valorOtro && e.clase != valorOtro &&
        (e.cerrado ? !(guarda & e.clase) : (guarda & e.clase) != e.clase))
        info->AddErrorPropiedad(
            e.propiedadEditor,
            ZCMapObjeto::tr("%1 guarda %2, y este editor es para %3: lo que se escriba se guardará de otra manera, o "
                            "no se guardará. Cambie el editor")
                .arg(campo->GetIdentificador().GetTexto(), NombreDeClase(guarda), NombreDeClase(e.clase)));
}

/// Some list of the table shows what its records are called.
bool SeVeElNombre(const ZCMapObjeto* tabla, const ZCMapCaja* caja)
{
    // The table must have a name field, which ControlaNumeroDeEnlace tests before calling. The
    // column has to contain exactly that field: a longer formula in which the name takes part does
    // not count. Only lists in the given box are searched.
    const ZCFormula nombre('#' + GetCampoNombre(tabla)->GetIdentificador().GetTexto());
    const ZCSubcaja* rejillas = caja->GetSubcaja(moRejilla);
    return rejillas && std::any_of(rejillas->begin(), rejillas->end(), [&](const ZCMapObjeto* rejilla) {
               const ZCSublista columnas = GetSubObjetos(rejilla, moColumna);
               return GetTablaAsociada(rejilla) == tabla &&
                      std::any_of(columnas.begin(), columnas.end(), [&](const ZCMapObjeto* columna) {
                          return GetContenidoCuerpoColumna(columna) == nombre;
                      });
           });
}

/// Nobody knows by heart a number that the system has given. That of a record without a name is what people say.
void ControlaNumeroDeEnlace(const ZCMapObjeto* columna, int propiedad, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* tabla = GetTablaAsociada(columna);
    ZCIdentificadorPrimario visible;
    const ZCMapObjeto* enlace = GetCampoPunteroFormula(columna->Propiedad<ZCFormula>(propiedad), tabla, &visible);
    // Goes on only for a column that shows the bare link to a master, with no field behind it.
    if (!enlace || !visible.IsEmpty() || GetTipoCampoPuntero(enlace) != cpMaestro)
        return;
    const ZCMapObjeto* maestra = GetMapTablaEnlazada(enlace);
    // Each condition removes a case in which the number is good enough: the master has no name to
    // show, its code is not generated, or no list here presents its records by name. SeVeElNombre
    // goes last because it walks through the lists and relies on the name field tested before it.
    if (!maestra || !TieneCampoNombre(maestra) || !TieneCampoCodigo(maestra) ||
        GetModoGenerarClave(GetCampoCodigo(maestra)) == gclNo || !SeVeElNombre(maestra, columna->GetCaja()))
        return;
    // The final dot limits the match to paths that go through this link: for a link CLI,
    // "CLI.NAME" matches, but neither "CLI" alone nor "CLIENT.NAME" does.
    const QString suyo = enlace->GetIdentificador().GetTexto() + QLatin1Char('.');
    const auto loDice = [&suyo](const ZCFormula& formula) {
        const QVector<FormulaCompilada::Ruta>& rutas = formula.GetCompilada().rutas;
        return std::any_of(rutas.begin(), rutas.end(), [&](const auto& ruta) { return ruta.texto.startsWith(suyo); });
    };
    // One column that tells something about the linked record is enough to recognise it, so the
    // whole list is searched. A sibling may reach it directly in its content, or show a field
    // whose formula or initial content takes the value through the link.
    for (const ZCMapObjeto* otra : GetSubObjetos(columna->GetObjetoPadre(), columna->GetTipo())) {
        const ZCFormula& contenido = otra->Propiedad<ZCFormula>(propiedad);
        int especial;
        const ZCMapObjeto* campo = GetCampoFormula(contenido, tabla, especial); // which may have taken it from there
        if (loDice(contenido) || (campo && (loDice(GetFormulaCampo(campo)) || loDice(GetContenidoInicialCampo(campo)))))
            return;
    }
    info->AddErrorPropiedad(propiedad,
                            ZCMapObjeto::tr("De %1 se ve solo el número. Para que se vea el nombre escriba: #%2.%3")
                                .arg(enlace->GetNombre(), enlace->GetIdentificador().GetTexto(),
                                     GetCampoNombre(maestra)->GetIdentificador().GetTexto()));
}

} // namespace

void GetErroresColumna(const ZCMapObjeto* columna, ZCMapErrorInfo* info)
{
    // Comes before the test for editing because a bare number is just as unhelpful in a list that
    // is only read.
    ControlaNumeroDeEnlace(columna, Columna_ContenidoCuerpo, info);
    const ZCMapObjeto* rejilla = columna->GetObjetoPadre();
    if (!rejilla || !EsEditableRejilla(rejilla) || !EsEditableCuerpoColumna(columna))
        return;
    const EMITipoEditorColumna editor = CalculaTipoEditorCuerpoColumna(columna);
    // Editors without a class of their own become valorOtro, which turns off the comparison of
    // types but not the check on looking up behind a link.
    const EClaseDeValor clase = editor == edcNumerico    ? valorNumero
                                : editor == edcFecha     ? valorFecha
                                : editor == edcHora      ? valorHora
                                : editor == edcFechaHora ? valorMomento
                                                         : valorOtro;
    // `cerrado` is left at false, since a column that cannot be edited has already returned. Only
    // the bound, alphabetic and numeric editors are said to look up what is written.
    ControlaEditor({columna, Columna_ContenidoCuerpo, Columna_TipoEditorCuerpo, GetContenidoCuerpoColumna(columna),
                    GetTablaAsociada(columna), clase,
                    editor == edcBoundFieldEdit || editor == edcAlfabetico || editor == edcNumerico},
                   info);
}

void GetErroresTitanCol(const ZCMapObjeto* columna, ZCMapErrorInfo* info)
{
    ControlaNumeroDeEnlace(columna, TitanCol_ContenidoCuerpo, info);
    // A data view as the editor brings its own chain of objects, whose first property is
    // TitanCol_Objeto1.
    if (GetEditorTitanCol(columna) == edtVistaDeDatos)
        ControlaCadenaVista(columna, TitanCol_Objeto1, info);
    const EMIEditorTitalCol editor = GetEditorTitanCol(columna);
    const EClaseDeValor clase = editor == edtNumeric || editor == edtSlider ? valorNumero
                                : editor == edtDate                         ? valorFecha
                                : editor == edtTime                         ? valorHora
                                : editor == edtDateTime                     ? valorMomento
                                                                            : valorOtro;
    int especial = 0;
    const ZCMapObjeto* tabla = GetTablaAsociada(columna);
    // The field is resolved here because the automatic editor looks things up only over an
    // alphabetic one. Every other editor passes false, and content behind a link then gets no
    // further check.
    const ZCMapObjeto* campo = GetCampoFormula(GetContenidoCuerpoTitanCol(columna), tabla, especial);
    ControlaEditor({columna, TitanCol_ContenidoCuerpo, TitanCol_EditorTipo, GetContenidoCuerpoTitanCol(columna), tabla,
                    clase, editor == edtAuto && campo && EsCampoAlfabetico(GetTipoCampo(campo))},
                   info);
}

/// A field that was yes or no may have got a list since. One of 0 and 1 is still that.
static void ControlaSiONo(const ZCMapObjeto* control, ZCMapErrorInfo* info)
{
    ZCIdentificadorPrimario visible;
    const ZCMapObjeto* enlace =
        GetCampoPunteroFormula(GetContenidoControl(control), GetMapTablaDelControl(control), &visible);
    // Anything but a link to a fixed list leaves `items` empty, and with it nothing to report. A
    // list with the codes 0 and 1 passes, and so does one with only one of them; a code 2 beside
    // them is one that a check box could not express.
    const ZCMapObjeto* lista = enlace && GetTipoCampoPuntero(enlace) == cpEstatica
                                   ? GetEstibador()->GetObjeto(moTablaEstatica, GetIDTablaEstaticaEnlazada(enlace))
                                   : nullptr;
    const ZCSublista items = lista ? GetSubObjetos(lista, moTablaEstaticaItem) : ZCSublista();
    if (std::any_of(items.begin(), items.end(), [](const ZCMapObjeto* item) {
            const QString codigo = item->GetIdentificador().GetTexto();
            return codigo != QLatin1String("0") && codigo != QLatin1String("1");
        }))
        info->AddErrorPropiedad(
            Control_Tipo,
            ZCMapObjeto::tr("Aquí solo se puede decir sí o no, y el campo se elige de una lista. Elija «ComboBox»"));
}

// Translates the type of control into the class and the search flag that ControlaEditor expects.
// Types not listed accept whatever the field has and return at once.
static void ControlaEditorControl(const ZCMapObjeto* control, ZCMapErrorInfo* info)
{
    EClaseDeValor clase = valorOtro;
    bool busca = false;
    switch (GetTipoControl(control)) {
    // Text can represent any value, so the class stays valorOtro and only the search behind a link
    // is checked.
    case ctEdicionAlfabetica: busca = true; break;
    // Falls through on purpose: the numeric box both looks things up and is limited to numbers,
    // whereas the slider, dial and wheel below are only limited to numbers.
    case ctEdicionNumerica: busca = true; [[fallthrough]];
    case ctDeslizador:
    case ctDial:
    case ctRueda: clase = valorNumero; break;
    case ctCalendario:
    case ctEdicionFecha: clase = valorFecha; break;
    case ctEdicionHora: clase = valorHora; break;
    case ctEdicionFechaHora: clase = valorMomento; break;
    case ctBotonDeCheck:
        // A check box that is permanently inactive, with "0" as its condition, only displays, so
        // it may stand for a field with a list.
        if (GetCondicionActivoControl(control).GetTexto() != QLatin1String("0"))
            ControlaSiONo(control, info);
        return;
    default: return;
    }
    // Looking up matters only if writing is possible, so any read-only formula turns it off.
    // `cerrado` asks for more, the literal "1": under a condition such as a comparison the control
    // may still be written in at times, and is then judged as open.
    ControlaEditor({control, Control_Contenido, Control_Tipo, GetContenidoControl(control),
                    GetMapTablaDelControl(control), clase,
                    busca && GetSoloLecturaControl(control).isEmpty() && GuardaLoEscritoControl(control),
                    GetSoloLecturaControl(control).GetTexto() == QLatin1String("1")},
                   info);
}

/// What the form shows, but nobody can write there.
static void ControlaLoEscrito(const ZCMapObjeto* control, ZCMapErrorInfo* info)
{
    const ZCFormula& contenido = GetFormulaContenidoControl(control);
    // Not every control offers the read-only property; the active condition takes its place where
    // it is hidden. Any formula in the one that applies shows that the developer has already
    // decided who may write, and ends the check.
    const bool conSolo = control->IsVisiblePropiedad(Control_SoloLectura);
    const ZCFormula& solo = conSolo ? GetSoloLecturaControl(control) : GetCondicionActivoControl(control);
    int especial = 0;
    // One that is left as it comes may only be looked at.
    const ZCMapObjeto* extension = GetMapFichaExtensionControl(control);
    // An extension closes the control only when adding, modifying and deleting are all off. With
    // one of the three allowed it is not considered closed.
    const bool cerrada = extension && !GetFlagsAltaFichaExtension(extension) &&
                         !GetFlagsModificacionFichaExtension(extension) && !GetFlagsBajaFichaExtension(extension);
    if (!solo.isEmpty() || !SeEscribeEnControl(control) || (GuardaLoEscritoControl(control) && !cerrada) ||
        !GetCampoFormula(contenido, GetMapTablaDelControl(control), especial))
        return;
    // A control that stores what is written gets this far only if its extension is closed, so the
    // first reason needs no further test. Of the rest, a formula that is a path reads another
    // record, and any other is taken as calculated.
    const QString porque =
        GuardaLoEscritoControl(control) ? ZCMapObjeto::tr("Aquí no se puede escribir: su extensión de ficha no lo "
                                                          "permite. Marque en ella las altas y modificaciones.")
        : contenido.GetTipo() == ZCFormula::ruta
            ? ZCMapObjeto::tr("Aquí no se puede escribir: es de otra ficha, y se escribe en la suya.")
            : ZCMapObjeto::tr("Aquí no se puede escribir: se calcula.");
    const QString remedio = conSolo ? ZCMapObjeto::tr("Si solo se muestra, ponga 1 en «Sólo lectura»")
                                    : ZCMapObjeto::tr("Si solo se muestra, ponga 0 en «Condición de activo»");
    info->AddErrorPropiedad(GetTipoControl(control) == ctObjetoDibujo ? Control_CampoObjeto : Control_Contenido,
                            porque + QLatin1Char(' ') + remedio);
}

/// Return presses the last button that stores, unless one is chosen for it. Where an event of theirs does something
/// more, that may be the wrong one.
static void ControlaBotonPorDefecto(const ZCMapObjeto* control, ZCMapErrorInfo* info)
{
    // Only plain buttons with one of these two commands take part. The controlled form of
    // accepting is not among them.
    const auto guarda = [](const ZCMapObjeto* uno) {
        return GetTipoControl(uno) == ctBoton &&
               (GetComandoControl(uno) == cmdAceptar || GetComandoControl(uno) == cmdAceptarSinCerrar);
    };
    const ZCMapObjeto* formulario = control->GetObjetoPadre();
    if (!formulario || !guarda(control))
        return;
    QList<const ZCMapObjeto*> guardan;
    // A button chosen as default anywhere in the form makes the question pointless, hence the
    // return in the middle of the collection.
    for (const ZCMapObjeto* uno : GetSubObjetos(formulario, moControl)) {
        if (GetDefaultControl(uno))
            return;
        if (guarda(uno))
            guardan.append(uno);
    }
    // Every storing button of the form runs this check, but only the last one goes on, so the form
    // gets a single error. The control has passed `guarda` itself and is therefore in the list
    // when last() is asked for.
    if (guardan.last() != control)
        return;
    const auto alPulsar = [formulario](const ZCMapObjeto* boton) {
        return formulario->GetEventoSlot(sgBotonPulsado, boton->GetIdentificador().GetTexto());
    };
    // The last button must have a handler of its own, and some other storing button a different
    // one or none. With buttons A and B, a handler on B alone is reported; a handler on A alone is
    // not, because B, the one that Return presses, then just stores.
    if (alPulsar(control) && std::any_of(guardan.cbegin(), guardan.cend(), [&](const ZCMapObjeto* boton) {
            return alPulsar(boton) != alPulsar(control);
        }))
        info->AddErrorPropiedad(
            Control_BotonPorDefecto,
            ZCMapObjeto::tr("La tecla Intro pulsa este botón, el último de los que guardan, y no todos hacen lo mismo. "
                            "Ponga «Botón por defecto» en el que deba pulsar"));
}

/// Be it by a pixel: in the client it stands elsewhere than it is drawn. What only touches a layout stands beside it.
static void ControlaLayout(const ZCMapObjeto* control, ZCMapErrorInfo* info)
{
    if (GetTipoLayoutFormularioControl(control) == tlNinguno)
        return;
    const QRect suyo = GetRectControl(control);
    // The centre tells a control that belongs in the layout from one that merely touches it. With
    // a layout from x 0 to 99, a control from 60 to 109 has its centre at 84 and sticks out, so it
    // is reported; one from 90 to 139 has it at 114 and is taken to stand beside. A control that
    // encloses the whole layout is passed over as well. The first layout found ends the search, to
    // give one error at most.
    for (const ZCMapObjeto* layout : GetSubObjetos(control->GetObjetoPadre(), moControl)) {
        const QRect rect = GetRectControl(layout);
        if (layout == control || !EsLayoutControl(layout) || GetTipoLayoutControl(layout) == tlNinguno ||
            !rect.contains(suyo.center()) || rect.contains(suyo) || suyo.contains(rect))
            continue;
        info->AddErrorPropiedad(Control_PosicionX,
                                ZCMapObjeto::tr("Sobresale de %1, y en el cliente no estará donde se ve "
                                                "aquí. Póngalo entero dentro o fuera")
                                    .arg(layout->GetIdentificador().GetTexto()));
        return;
    }
}

void GetErroresControl(const ZCMapObjeto* control, ZCMapErrorInfo* info)
{
    ControlaLayout(control, info);
    ControlaEditorControl(control, info);
    ControlaLoEscrito(control, info);
    ControlaBotonPorDefecto(control, info);
    if (GetTipoControl(control) == ctVistaDeDatos)
        ControlaCadenaVista(control, Control_Objeto1, info);
    // The command is read only while the control shows it, so a value left in a hidden property
    // starts no check of the process.
    const bool ejecuta =
        control->IsVisiblePropiedad(Control_Comando) && GetComandoControl(control) == cmdEjecutarProceso;
    const ZCMapObjeto* proceso = ejecuta ? GetIdObjetoComandoControl(control).GetMapObjeto() : nullptr;
    if (!proceso)
        return;
    ZCIdentificadorRef tabla;
    // Fills `tabla` with the table whose record the control would hand to the process, for
    // ControlaProcesoDeFicha to compare.
    GetIDTablaDelControl(control, tabla);
    ControlaProcesoDeFicha(proceso, Control_ObjetoComando, tabla, info);
}

void GetErroresActualizacion(const ZCMapObjeto* actualizacion, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* enlace = GetMapCampoEnlazadoActualizacion(actualizacion);
    // The link to the next sibling is tested first, as adding a component would not make such an
    // update work. Only for other links is the lack of components the thing to report.
    if (enlace && GetTipoCampoPuntero(enlace) == cpHermanoContiguo)
        info->AddErrorPropiedad(
            Actualizacion_CampoEnlazado,
            ZCMapObjeto::tr(
                "Un total no se lleva a la ficha siguiente: no se suma nada. Léalo de la anterior con una fórmula"));
    else if (enlace && !NumeroComponentesActualizacion(actualizacion))
        info->AddErrorPropiedad(
            Actualizacion_CampoEnlazado,
            ZCMapObjeto::tr("No suma nada: le falta un componente con el campo de la otra ficha que cambia. Con la "
                            "actualización elegida, añádalo en el panel «Partes»"));
}

// Adds the warning unconditionally: it is for the caller to find out that hours are being summed.
// For instance, 20:00 plus 5:00 would be shown as 1:00, not as 25 hours.
void AvisaHorasSumadas(const ZCMapObjeto* total, int propiedad, ZCMapErrorInfo* info)
{
    info->AddErrorPropiedad(propiedad,
                            ZCMapObjeto::tr("Después de las 23:59 %1 vuelve a 0:00, y el total no sería la suma. Sume "
                                            "los minutos en un número, y muéstrelos con durationText()")
                                .arg(total->GetIdentificador().GetTexto()));
}

/// A function over several values that is given one field has that of the last record alone: above or below the records
/// somebody means all of them.
static QString GetSumaDeUna(const ZCMapObjeto* control)
{
    const FormulaCompilada& f = GetContenidoControlInforme(control).GetCompilada();
    const auto campos = CamposDeTabla(GetTablaAsociada(control->GetObjetoPrincipal()));
    // A function's arguments come before it in the compiled steps. With a single argument and a
    // field as the step just before, that field is the whole argument: sum(#X) matches, while
    // sum(#X + 1) has an operation there and sum(#X, #Y) has two arguments. The loop starts at 1
    // because it looks back one step.
    for (int i = 1; i < f.pasos.size(); ++i) {
        const FormulaCompilada::Paso &paso = f.pasos.at(i), &antes = f.pasos.at(i - 1);
        // The order of these tests matters: `antes.i` is an index into the paths only once the
        // step is known to be a field. Fields that are not numbers are left out.
        if (paso.codigo != FormulaCompilada::funcion || paso.n != 1 || antes.codigo != FormulaCompilada::campo ||
            campos(f.rutas.at(antes.i)).clase != ResultadoFormula::numero)
            continue;
        const QString nombre = QLatin1String(Funcion(paso.i).nombre);
        if (nombre == QLatin1String("sum") || nombre == QLatin1String("average") || nombre == QLatin1String("min") ||
            nombre == QLatin1String("max"))
            return nombre;
    }
    return {};
}

void GetErroresControlInforme(const ZCMapObjeto* control, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* seccion = control->GetObjetoPadre();
    // In a detail section the value of one record is what is wanted, so the formula is examined
    // only in the other sections.
    const QString suma = seccion && GetTipoSeccionInforme(seccion) != secDetalle ? GetSumaDeUna(control) : QString();
    if (!suma.isEmpty())
        info->AddErrorPropiedad(
            ControlInforme_Contenido,
            ZCMapObjeto::tr("%1() tiene aquí el valor de una sola ficha. El de todas lo da un «Cálculo» del informe, "
                            "en modo «Acumulado» si se suma: ponga aquí su variable")
                .arg(suma));
    if (GetTipoControlInforme(control) == tciSubInforme)
        info->AddErrorPropiedad(ControlInforme_Tipo,
                                ZCMapObjeto::tr("Un subinforme no se imprime. Ponga sus líneas en una sección"));
}

// Scripts

void GetErroresProceso(const ZCMapObjeto* proceso, ZCMapErrorInfo* info)
{
    // Language 0 means that the process has no script, and so no file to look for.
    if (GetLenguajeProceso(proceso) == 0)
        return;
    const QString senda = GetSendaScript(proceso);
    // Receives the box in which the file was found, which need not be that of the process.
    ZCMapCaja* suya = nullptr;
    const ZCBankItem* fichero = GetEstibador()->GetFileScript(senda, &suya);
    const ZCMapCaja* caja = proceso->GetCaja();
    QString error;
    // The tests go from the outside in, and only the first failure is reported: the file must
    // exist and not be a folder, then belong to this project or one it inherits from, and only
    // then is the script itself examined. A process without a box skips the question of ownership.
    if (!fichero || fichero->EsCarpeta())
        error = ZCMapObjeto::tr("No existe el fichero del script: %1").arg(senda);
    else if (caja && suya != caja && !caja->HeredasDeLaCaja_Recursivo(suya->GetIdentificador()))
        error = ZCMapObjeto::tr("El script %1 es de un proyecto que este no hereda. Copie el fichero a este proyecto, "
                                "cambie en él los nombres del otro, y elíjalo aquí")
                    .arg(GetEstibador()->ObtenerPathLegibleFileScript(senda));
    else
        error = GetErrorScript(proceso);
    if (!error.isEmpty())
        info->AddErrorPropiedad(Proceso_FicheroScript, error);
}

void GetErroresEventoSlot(const ZCMapObjeto* manejador, ZCMapErrorInfo* info)
{
    // An event keeps its script in its own property, so there is no file to locate and
    // GetErrorScript is enough.
    const QString error = GetLenguajeEventoSlot(manejador) == 0 ? QString() : GetErrorScript(manejador);
    if (!error.isEmpty())
        info->AddErrorPropiedad(EventoSlot_Script, error);
}

// Indexes

void ControlaReloj(const ZCMapObjeto* tabla, int propiedad, const ZCFormula& condicion, ZCMapErrorInfo* info)
{
    // Looks in the condition for something that reads the clock. Take an index of records due from
    // today on: one saved in time stays in it after its date has passed, because nobody has saved
    // it again to have the condition evaluated.
    const LecturaAjena lectura = BuscaLecturaAjena(tabla, condicion.GetCompilada(), LecturaAjena::reloj);
    if (lectura.clase)
        info->AddErrorPropiedad(
            propiedad,
            ZCMapObjeto::tr(
                "%1 cambia con el tiempo, pero las fichas solo entran en el índice o salen de él cuando se guardan")
                .arg(lectura.nombre));
}

// A part that is the same in every key does not help to order or find records. Each faulty part
// adds its own message, all of them on the one property that the caller names.
void ControlaLongitudPartes(const ZCMapObjeto* indice, int propiedad, ZCMapErrorInfo* info)
{
    // Complex indexes keep their parts under another type; with the wrong one the loop would find
    // none and report nothing.
    const EMITipoMapObjeto tipo = indice->GetTipo() == moIndiceComplejo ? moParteIndiceComplejo : moParteIndice;
    for (const ZCMapObjeto* parte : GetSubObjetos(indice, tipo)) {
        if (EsMultiClaveParteIndice(parte))
            continue;
        // In formula mode a part has no field to examine, and null sends it straight to the test
        // of its length.
        const ZCMapObjeto* campo = GetModoParteIndice(parte) == mpiFormula ? nullptr : GetMapCampoParte(parte);
        if (!campo && GetModoParteIndice(parte) == mpiCampoCompleto)
            continue; // which is its error
        // A calculated field is reported before the length is tried, so a part never gets both
        // messages. With a conversion set, it is judged by its real length like the others.
        if (campo && EsCampoFormula(GetTipoCampo(campo)) && GetConversionParteIndice(parte) == cpiNinguna)
            info->AddErrorPropiedad(propiedad,
                                    ZCMapObjeto::tr("%1 se calcula, y no entra en la clave: todas las fichas tendrían "
                                                    "en ella el mismo valor. Ponga esa parte en modo \"Fórmula\"")
                                        .arg(campo->GetIdentificador().GetTexto()));
        else if (!GetLongitudRealParte(parte))
            info->AddErrorPropiedad(
                propiedad,
                ZCMapObjeto::tr("Una parte no tiene longitud: todas las fichas tendrían en ella el mismo valor"));
    }
}
