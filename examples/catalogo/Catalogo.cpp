/*
 * Builds the catalogue as two boxes: one with the variables and the table in memory that controls
 * share, and an application that inherits from it and from the sample. CreaCatalogo sets up
 * languages and inheritance first, then the processes that load a record, then one menu per
 * subject, which the PaginasDe functions fill. Each Pagina puts a form and an action in the box of
 * its menu, and a launcher in the menu itself. The frame comes last, since it joins the finished
 * menu tree with the cover.
 */
#include "examples/catalogo/Catalogo.h"

#include "core/kinds/Dock.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/Marco.h"
#include "core/kinds/Menu.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Tabla.h"
#include "core/store/ZCMapEstibador.h"

// One id serves the form, its action and its launcher, so it must be unique among the pages. The
// box is that of the menu.
Pagina::Pagina(ZCMapObjeto* menu, const char* id, const char* nombre, const char* cuando, const char* tabla)
    : Formulario(menu->GetCaja(), id, nombre, tabla, "LOGO", ancho, alto)
{
    // The title is a formula, so the name goes in as a quoted text: Rejilla becomes "Rejilla" with
    // its quotes. A name must therefore hold no double quote.
    const QByteArray titulo = QByteArray("\"") + nombre + '"';
    Titulo(titulo.constData(), {izquierda, 16, ancho - 2 * izquierda, 28}, 4);
    ZCMapObjeto* texto = Rotulo("CUANDO", cuando, {izquierda, 52, ancho - 2 * izquierda, 40});
    SetMultilineasControl(texto, true);
    SetAlineamientoVerticalControl(texto, avArriba);
    // The chain starts with what brings the record. With CLIENTES it is the process CLIENTES and
    // then this form; without a table it is the form alone.
    QList<ZCIdentificadorTotal> cadena{Total(Objeto())};
    if (tabla)
        cadena.prepend(Total(Caja(), moProceso, tabla));
    SetIconoAction(Accion(Caja(), id, nombre, "LOGO", cadena, cuando), {}); // many alike say nothing
    // Comes after the action, which it names by the same id.
    Lanzador(menu, id);
}

// The label stays empty, since the page's own texts explain the control. The content is a formula,
// so a fixed text needs quotes of its own. The control is returned for callers that set more on
// it.
ZCMapObjeto* Pagina::Con(EMITipoControl tipo, const char* id, const char* contenido, const QRect& lugar)
{
    ZCMapObjeto* control = Pon(tipo, id, "", lugar);
    SetContenidoControl(control, Formula(contenido));
    return control;
}

// Must run before the page gets its other controls: the loop fixes the height of those that exist
// by now, the title and the purpose, and what is added later stays free to grow.
void Pagina::Crece()
{
    Formulario::Crece(izquierda);
    SetMargenSuperiorFormulario(Objeto(), 15);
    for (ZCMapObjeto* texto : GetSubObjetos(Objeto(), moControl))
        SetAltoEnLayoutControl(texto, layFijo);
}

// The view gets 712 by 374: the width less a margin of 24 on both sides, and the height less the
// 110 above and 16 below.
void Pagina::Llena(const QList<ZCIdentificadorTotal>& cadena)
{
    Crece();
    Vista("MUESTRA", {izquierda, arriba, ancho - 2 * izquierda, alto - arriba - 16}, cadena);
}

/// What controls without a record show. Those that share a value move together.
static void Valores(ZCMapCaja* caja)
{
    const struct
    {
        const char* id;
        EMITipoVariable tipo;
    } variables[] = {{"NUMERO", tvNumerico},     {"TEXTO", tvAlfabetico},   {"FECHA", tvFecha},
                     {"HORA", tvHora},           {"TIEMPO", tvTiempo},      {"SI", tvBooleano},
                     {"LETRA", tvAlfabetico},    {"FORMULA", tvAlfabetico}, {"RUTA", tvAlfabetico},
                     {"POBLACION", tvAlfabetico}};
    // The id is also the name. Nothing is kept between sessions, so the cover's handler gives the
    // starting values.
    for (const auto& una : variables) {
        ZCMapObjeto* variable = Nuevo(caja, moVariable, una.id, una.id);
        SetTipoVariable(variable, una.tipo);
        SetPersistenciaVariable(variable, perMemoria);
    }
}

/// They live in the client, and end with it.
static void Apuntes(ZCMapCaja* caja)
{
    // The code numbers itself, so people write only the text. The list of the page EN_MEMORIA is
    // read by the index ID.
    Tabla apuntes(caja, "APUNTES", "Apuntes", "Apunte");
    apuntes.Codigo("Número", gclSiguiente, 4);
    apuntes.Texto("TEXTO", "Texto", 64);
    apuntes.Indice("ID", "Número", tiClaveUnica, {"ID"});
    SetResidenciaTabla(apuntes.Objeto(), rtMemoria);
}

/// The record on which a page works.
static void Ficha(ZCMapCaja* caja, const char* tabla, const char* codigo)
{
    // The process bears the id of its table, and Pagina relies on this when it builds its chain.
    // The code is a formula: "TES002" keeps its quotes because it is a text, while 1 is a number.
    // The loop adds what the list holds, so a code without a record gives no output.
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, tabla, tabla);
    SetTablaDestinoProceso(proceso, Ref(caja, moTabla, tabla));
    SetTipoDestinoProceso(proceso, odFicha);
    PonPasos(
        proceso,
        {{ciCargarLista, {tabla, "ID", codigo}, {{ciRecorrerListaSoloLectura, {}, {{ciAddFichaSalida, {}, {}}}}}}});
}

static ZCMapObjeto* Portada(ZCMapCaja* caja)
{
    Formulario portada(caja, "PORTADA", "Catálogo", nullptr, "LOGO", Pagina::ancho, Pagina::alto);
    portada.Dibujo("LOGO", {Pagina::izquierda, 24, 64, 64});
    portada.Titulo("\"Vistas y controles\"", {Pagina::izquierda + 84, 24, 600, 64}, 8);
    SetMultilineasControl(
        portada.Rotulo("CUANDO",
                       "Todo lo que una solución puede enseñar, con una página para cada cosa: para qué sirve, y la "
                       "cosa misma para probarla. Elija una página a la izquierda.",
                       {Pagina::izquierda, 108, 640, 60}),
        true);
    // These are formulas too: 42 stands bare, texts carry quotes, and today() is worked out when
    // the handler runs, not when the catalogue is made.
    portada.Al("", sgPostInicializado, "EMPIEZA", "Los valores con los que se empieza",
               {{ciModificarVariableGlobal, {"NUMERO", "42"}, {}},
                {ciModificarVariableGlobal, {"TEXTO", "\"Entregar por la mañana\""}, {}},
                {ciModificarVariableGlobal, {"FECHA", "today()"}, {}},
                {ciModificarVariableGlobal, {"HORA", "time(9,30,0)"}, {}},
                {ciModificarVariableGlobal, {"TIEMPO", "now()"}, {}},
                {ciModificarVariableGlobal, {"SI", "1"}, {}},
                {ciModificarVariableGlobal, {"LETRA", "\"B\""}, {}},
                {ciModificarVariableGlobal, {"FORMULA", "\"#PRECIO*0,9\""}, {}},
                {ciModificarVariableGlobal, {"RUTA", "systemPath(\"documentos\")"}, {}}});
    return portada.Objeto();
}

/// Dates and numbers in its pages must not depend on the computer on which it is made.
static void HablaComoLaMuestra(ZCMapCaja* caja)
{
    // Clearing first leaves Spanish of Spain as the only language.
    caja->ClearIdiomas();
    caja->AddIdioma(QLocale(QLocale::Spanish, QLocale::Spain));
}

QList<ZCMapCaja*> CreaCatalogo(ZCMapCaja* ribera, const QString& pelicula)
{
    ZCMapCaja* valores = GetEstibador()->NewCajaDatos();
    valores->SetIdentificador(QStringLiteral("catalogo.zcd"));
    valores->SetNombre(QStringLiteral("Valores del catálogo"));
    valores->SetAlias(QStringLiteral("CATALOGO_VALORES"));
    valores->SetVersion(QStringLiteral("1.0"));
    HablaComoLaMuestra(valores);
    Valores(valores);
    Apuntes(valores);
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador(QStringLiteral("catalogo.zca"));
    caja->SetNombre(QStringLiteral("Catálogo de vistas y controles"));
    caja->SetAlias(QStringLiteral("CATALOGO"));
    caja->SetVersion(QStringLiteral("1.0"));
    HablaComoLaMuestra(caja);
    // Both must be inherited before anything below is made, because processes, pages and frame
    // refer to tables, drawings and values that belong to these boxes.
    caja->AddCajaHeredada(ribera);
    caja->AddCajaHeredada(valores);

    Ficha(caja, "ARTICULOS", "\"TES002\"");
    Ficha(caja, "CLIENTES", "1");
    Ficha(caja, "FACTURAS", "1");

    ZCMapObjeto* todo = Nuevo(caja, moMenu, "TODO", "Catálogo");
    const auto menu = [&](const char* id, const char* nombre) {
        ZCMapObjeto* uno = Nuevo(caja, moMenu, id, nombre);
        ZCMapObjeto* lanzador = todo->NewObjeto(moLanzadorAction);
        SetEstiloLanzadorAction(lanzador, lanMenu);
        SetMenuLanzadorAction(lanzador, uno->GetFullID());
        return uno;
    };
    PaginasDeListas(menu("LISTAS", "Vistas de listas"));
    PaginasDeVistas(menu("VISTAS", "Otras vistas"));
    PaginasDeTextos(menu("TEXTOS", "Textos"));
    PaginasDeNumeros(menu("NUMEROS", "Números, fechas y horas"));
    PaginasDeEleccion(menu("ELECCION", "Elegir y mandar"));
    PaginasDeMedidores(menu("MEDIDORES", "Medidores"));
    PaginasDeImagenes(menu("IMAGENES", "Imágenes"), pelicula);
    PaginasDeContenedores(menu("CONTENEDORES", "Lo que contiene a otros"));

    Formulario indice(caja, "INDICE", "Páginas", nullptr, "LOGO", 330, 400);
    indice.Arbol("TODO", Total(todo), {0, 0, 330, 400});
    ZCMapObjeto* marco = Nuevo(caja, moMarco, "AUTOEXEC", "Catálogo de vistas y controles");
    SetIconoMarco(marco, Ref(caja, moDibujo, "LOGO"));
    SetMenuMarco(marco, todo->GetFullID());
    SetFormularioMarco(marco, Portada(caja)->GetFullID());
    ZCMapObjeto* alLado = Nuevo(marco, moDock, "INDICE", "Páginas");
    SetIdObjetoDock(alLado, Total(indice.Objeto()));
    SetPosicionDock(alLado, pdkIzquierda);
    // The box with the values goes first, as the application depends on it.
    return {valores, caja};
}
