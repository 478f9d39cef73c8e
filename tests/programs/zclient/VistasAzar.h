/*
 * Builds a random page of views within views in a map box, together with the processes that lead
 * from one view to the next. PonTablas has to run first, since Tablas() names the four tables that
 * it creates and some views filter by the field that it adds. The constructor draws a table and
 * calls Ficha, which asks Dentro for each of its views; Dentro goes on to Lista or to Ficha again,
 * one level deeper, until masHondo ends it. All draws come from one generator, so a seed gives the
 * same page again only while the calls of Azar keep their number and order. m_arbol notes on the
 * way what has been built.
 */
#pragma once

#include "core/kinds/AlternadorLista.h"
#include "core/kinds/Arbol.h"
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Casillero.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/FormularioQML.h"
#include "core/kinds/Historico.h"
#include "core/kinds/ListView.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/Multipanel.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "examples/ribera/Vistas.h"

#include <QFile>
#include <QRandomGenerator>
#include <QScopedValueRollback>

/// For tests: a page with views in views, as a seed makes it. A record's form holds others, and lists in all shapes,
/// over the links that the tables have.
class VistasAzar
{
public:
    static constexpr int msReloj = 70; ///< between two events of a clock
    /// What is told when a run has not reached all records of its list.
    static constexpr const char* noLlega = "\"Faltan fichas\"";
    /// Beside those of the sample: one that names itself, one that extends it, and a sub-master with another one.
    static void PonTablas(const Solucion& solucion)
    {
        // LUGARES has to be first: ALQUILERES and ESTANTES are made over it. CAJAS needs ESTANTES
        // in the same way.
        Tabla lugares(solucion.datos, "LUGARES", "Lugares", "Lugar");
        lugares.Codigo("Número", gclSiguiente, 4);
        lugares.Texto("NAME", "Nombre", 32);
        lugares.Texto("NOTA", "Nota", 32);
        lugares.Enlace("DENTRO", "Dentro de", "LUGARES");
        lugares.Indice("ID", "Número", tiClaveUnica, {"ID"});
        lugares.Indice("DENTRO", "Dentro de", tiAceptaRepetidas, {"DENTRO"});
        // Its only text here is QUIEN, so Textos finds no NAME in it. Dentro asks for that before
        // it filters by #NAME.
        Tabla alquileres = Tabla::Extension(solucion.datos, "ALQUILERES", "Alquileres", "Alquiler", "LUGARES");
        alquileres.Texto("QUIEN", "Quién", 32);
        Tabla estantes(solucion.datos, "ESTANTES", "Estantes", "Estante", "LUGARES");
        estantes.Codigo("Número", gclSiguiente, 4);
        estantes.Texto("NAME", "Nombre", 32);
        estantes.Indice("ID", "Número", tiClaveUnica, {"ID"});
        Tabla cajas(solucion.datos, "CAJAS", "Cajas", "Caja", "ESTANTES");
        cajas.Codigo("Número", gclSiguiente, 4);
        cajas.Texto("NAME", "Nombre", 32);
        cajas.Indice("ID", "Número", tiClaveUnica, {"ID"});
        // A run that marks what it sees takes it out of the list through which it walks.
        for (const QByteArray& tabla : Tablas()) {
            // Each name in Tablas() must be a table of solucion.datos by now, those of the sample
            // as well, because the field goes straight into what GetObjeto returns.
            ZCMapObjeto* suya = solucion.datos->GetObjeto(moTabla, Id(tabla.constData()));
            // The filters #VISTA=0 in Dentro and EnRejilla read this field by name, so the names
            // must stay the same.
            CrearCampo(suya, tcBooleano)->SetIdentificadorOnly(Id("VISTA"), true);
            ZCMapObjeto* marca = Nuevo(solucion.aplicacion, moProceso, Marca(tabla).constData(), "Marca", suya);
            SetTipoOrigenProceso(marca, odFicha);
            // It starts from one record but writes through a list: it loads the table by ID with
            // that record's own #ID and sets VISTA to 1 in what it finds.
            PonPasos(marca, {{ciCargarLista,
                              {tabla.constData(), "ID", "#ID"},
                              {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"VISTA", "1"}, {}}}}}}});
        }
    }
    // PonTablas gives the process this name and EnRejilla calls it by the same one, such as
    // AZ_MARCA_CAJAS.
    static QByteArray Marca(const QByteArray& tabla) { return "AZ_MARCA_" + tabla; }
    // Tables are drawn from here, and links to others are not followed. Azar picks by position, so
    // a new entry or another order changes the pages that seeds give. A table in this list needs
    // at least one field that Textos accepts: Ficha, EnQml and Lista take the last or the first of
    // them without asking whether there is one.
    static const QList<QByteArray>& Tablas()
    {
        static const QList<QByteArray> tablas{"ARTICULOS", "FAMILIAS",   "IMPUESTOS", "CLIENTES", "FORMAS_PAGO",
                                              "LUGARES",   "ALQUILERES", "ESTANTES",  "CAJAS"};
        return tablas;
    }
    /// In which people may write whatever they like.
    static QList<QByteArray> Textos(const ZCMapObjeto* tabla)
    {
        // Only the table's own fields count. A text whose length in memory is below 23 is left
        // out.
        QList<QByteArray> textos;
        for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo))
            if (GetTipoCampo(campo) == tcAlfaUtf16 && GetLongitudCampoEnMemoria(campo) >= 23)
                textos += campo->GetIdentificador().GetID();
        return textos;
    }

    /// `paginas` is where the client looks for pages in QML.
    VistasAzar(ZCMapCaja* caja, const QString& paginas, quint32 semilla)
        : m_caja(caja), m_paginas(paginas), m_semilla(semilla), m_azar(semilla)
    {
        // One page in five has no record: Azar(5) gives 0 to 4, and 0 leaves the name empty. The
        // root needs the name, so it is drawn first.
        m_tabla = Azar(5) ? Tablas().at(Azar(Tablas().size())) : QByteArray();
        // Builds the whole page at once, at level 0, outside any panel and with buttons. The root
        // takes the first identifier, AZ7_1 for seed 7.
        m_raiz = Ficha(m_tabla, 0, false, true);
    }
    const ZCMapObjeto* GetRaiz() const { return m_raiz; }
    /// Of the page's record; empty without one.
    const QByteArray& GetTabla() const { return m_tabla; }
    QString GetArbol() const { return m_arbol.join('\n'); }

private:
    // Ficha puts no views into a form of this level, and Lista offers only flat shapes there,
    // which is what ends the recursion. The page is level 0, so its views stand at levels 1 and 2.
    static constexpr int masHondo = 2;

    static void Maneja(ZCMapObjeto* en, EMISignalEventoConnect senal, const std::vector<Paso>& pasos)
    {
        // The number of the signal is part of the name, so an object can handle several signals,
        // but each only once: a second handler for the same signal would get the same identifier.
        const QByteArray id = "MANEJA" + QByteArray::number(senal);
        PonPasos(Nuevo(en, moEventoSlot, id.constData(), id.constData()), pasos);
        ZCMapObjeto* conexion = en->NewObjeto(moEventoConnect);
        SetSignalEventoConnect(conexion, senal);
        SetIDSlotEventoConnect(conexion, Id(id.constData()));
    }

    // Gives 0 to n - 1. As a condition, Azar(3) holds two times in three and !Azar(3) once in
    // three.
    int Azar(int n) { return int(m_azar.bounded(n)); }
    // The seed keeps the pages of several seeds apart in one box: 7 gives AZ7_1, AZ7_2 and so on,
    // 8 begins with AZ8_1.
    QByteArray NuevoId() { return "AZ" + QByteArray::number(m_semilla) + '_' + QByteArray::number(++m_numero); }
    const ZCMapObjeto* GetTabla(const QByteArray& id) const { return Busca(m_caja, moTabla, id.constData()); }
    void Anota(int nivel, const QByteArray& que) { m_arbol += QString(nivel * 2, ' ') + que; }

    /// One that hands over a record or a list, beginning with a record of `tabla`; made once.
    ZCIdentificadorTotal Proceso(const QByteArray& tabla, const QByteArray& que, const QByteArray& destino,
                                 EMIOrigenDeDatos da, const Paso& paso)
    {
        // The seed is not in this name, so pages in the same box share their processes. `que` must
        // therefore stand for the steps: a second call with the same table and `que` gets the
        // first process, whatever `paso` says. Todas gives no table, which makes names like
        // AZ__CAJAS.
        const QByteArray id = "AZ_" + tabla + '_' + que;
        ZCMapObjeto* proceso = m_caja->GetObjeto(moProceso, Id(id.constData()));
        if (!proceso) {
            proceso =
                Nuevo(m_caja, moProceso, id.constData(), id.constData(), tabla.isEmpty() ? nullptr : GetTabla(tabla));
            if (!tabla.isEmpty())
                SetTipoOrigenProceso(proceso, odFicha);
            SetTablaDestinoProceso(proceso, GetTabla(destino)->GetFullID());
            SetTipoDestinoProceso(proceso, da);
            PonPasos(proceso, {paso});
        }
        return Total(proceso);
    }
    ZCIdentificadorTotal Esta(const QByteArray& tabla)
    {
        // Hands on the very record it was given, for a form that stands beside a list of the same
        // table.
        return Proceso(tabla, "ESTA", tabla, odFicha, {ciAddFichaSalida, {}, {}});
    }
    ZCIdentificadorTotal Todas(const QByteArray& tabla)
    {
        // There is no record to start from, so the table to be listed serves as `que` and tells
        // these processes apart.
        return Proceso({}, tabla, tabla, odLista,
                       {ciCargarLista, {tabla.constData(), "ID"}, {{ciAddListaSalida, {}, {}}}});
    }
    static QByteArray SinCaja(const ZCIdentificadorRef& ref)
    {
        // The box is dropped so that the name can be compared with those in Tablas().
        QString caja;
        ZCIdentificadorPrimario id;
        ref.Partir(caja, id);
        return id.GetID();
    }
    using Enlaces = QList<QPair<QByteArray, QByteArray>>; ///< links, or plurals, with the table there
    static Enlaces Maestros(const ZCMapObjeto* tabla)
    {
        Enlaces enlaces;
        for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo)) {
            const QByteArray otra = SinCaja(GetIDTablaEnlazada(campo));
            if (GetTipoCampoPuntero(campo) == cpMaestro && Tablas().contains(otra))
                enlaces += {campo->GetIdentificador().GetID(), otra};
        }
        return enlaces;
    }
    static Enlaces Plurales(const ZCMapObjeto* tabla)
    {
        Enlaces plurales;
        // There may be no box of plurals at all; an empty one then ends the loop at once.
        const ZCSubcaja* suyos = tabla->GetSubcaja(moHistorico);
        for (const ZCMapObjeto* plural : suyos ? *suyos : ZCSubcaja()) {
            const QByteArray otra = SinCaja(GetIDTablaHistorico(plural));
            if (Tablas().contains(otra))
                plurales += {plural->GetIdentificador().GetID(), otra};
        }
        return plurales;
    }

    /// Its fields, and below them other views. Without a table a page that has no record.
    ZCMapObjeto* Ficha(const QByteArray& tabla, int nivel, bool enPanel, bool botones)
    {
        const QByteArray id = NuevoId();
        const QList<QByteArray> textos = tabla.isEmpty() ? QList<QByteArray>() : Textos(GetTabla(tabla));
        const int vistas = nivel >= masHondo ? 0 : tabla.isEmpty() ? 2 : 1 + Azar(2);
        const int ancho = 760 - 120 * nivel, alto = nivel ? 160 : 280;
        // About half of the forms with a record outside panels get the linked fields. Azar is
        // asked last, so the other forms use up no number here.
        const Enlaces maestros = tabla.isEmpty() || enPanel || Azar(2) ? Enlaces() : Maestros(GetTabla(tabla));
        // The height is worked out before anything is placed. Three texts and the linked pair make
        // 5 rows; with two views at level 0 that is 60 + 150 + 2 * 288 = 786, and the views begin
        // at 12 + 150 = 162 and at 450.
        const int campos = textos.size() + (maestros.isEmpty() ? 0 : 2);
        ::Formulario ficha(m_caja, id.constData(), id.constData(), tabla.isEmpty() ? nullptr : tabla.constData(),
                           "LOGO", ancho, 60 + 30 * campos + vistas * (alto + 8));
        // One in three of those forms that may lock at all. A form in a panel, or one beside a
        // list with the same record, never does.
        const bool bloquea = !tabla.isEmpty() && !enPanel && !m_dosVeces && !Azar(3);
        if (bloquea)
            ficha.Objeto()->SetEstilos(eoBloqueoDuro);
        Anota(nivel, "form " + id + ' ' + tabla + (bloquea ? ", locks" : ""));
        ficha.Columna(8, 8, 100, 300);
        for (const QByteArray& texto : textos)
            ficha.Campo(('#' + texto).constData());
        if (!maestros.isEmpty()) {
            // One chooses the linked record, the other shows what it says.
            const auto [campo, otra] = maestros.at(Azar(maestros.size()));
            // The last text of the linked table, read through the link: #DENTRO.NOTA if the link
            // is DENTRO and NOTA comes last there.
            const QByteArray suyo = '#' + campo + '.' + Textos(GetTabla(otra)).last();
            ficha.Campo(('#' + campo + ".NAME").constData());
            ZCMapObjeto* detras = ficha.Campo(suyo.constData());
            SetTipoControl(detras, ctCajaDeTexto);
            detras->SetIdentificadorOnly(Id("DETRAS"), true);
            Anota(nivel, "  with " + campo + " and " + suyo);
        }
        // Each view is one level deeper than its form. The clock below counts on the name VISTA0.
        for (int i = 0; i < vistas; ++i)
            ficha.Vista(("VISTA" + QByteArray::number(i)).constData(),
                        {8, 12 + 30 * campos + i * (alto + 8), ancho - 16, alto}, Dentro(tabla, nivel + 1, enPanel));
        // The number of views is asked first, because without any there is no VISTA0 to read anew.
        if (vistas && !enPanel && !Azar(3)) {
            Anota(nivel, "  its clock reads the first view anew");
            SetTimerFormulario(ficha.Objeto(), msReloj);
            Maneja(ficha.Objeto(), sgTimer, {{ciInterfazRecalculaPVC, {"VISTA0"}, {}}});
        }
        if (botones)
            ficha.Botones(!tabla.isEmpty());
        return ficha.Objeto();
    }

    /// A page with the first text of a record, in which people can write.
    ZCMapObjeto* EnQml(const QByteArray& tabla, int nivel)
    {
        ZCMapObjeto* formulario = De(moFormularioQML, "page in QML", tabla, nivel);
        // The file is named after the form's identifier, which is new for each form, so two pages
        // do not write over each other.
        const QString fichero = formulario->GetIdentificador().GetTexto() + ".qml";
        // The map looks for the file under (CurrentProject), while it is written to m_paginas
        // below. Both must be the same folder for the client.
        SetPathFileScriptFormularioQML(formulario, "(CurrentProject)/" + fichero);
        SetResizeModeFormularioQML(formulario, rqExpandir);
        QFile escrito(m_paginas + '/' + fichero);
        // Both places with CAMPO get the first text of the table. Qt emits textEdited when someone
        // types, not when a program sets the text, so merely showing the field writes nothing
        // back.
        if (escrito.open(QIODevice::WriteOnly))
            escrito.write(QByteArray(R"(import QtQuick 2.15
Rectangle {
    width: 400; height: 60; color: "white"
    TextInput {
        anchors.fill: parent; focus: true
        text: theRegisterIn.fieldToString("CAMPO")
        onTextEdited: theRegisterIn.setField("CAMPO", text)
    }
})")
                              .replace("CAMPO", Textos(GetTabla(tabla)).first()));
        return formulario;
    }

    /// What leads from a record, or from nothing, to a view.
    QList<ZCIdentificadorTotal> Dentro(const QByteArray& tabla, int nivel, bool enPanel)
    {
        // The result has two entries, first the process and then the view that shows what it hands
        // over. Braces evaluate from left to right, so the identifiers and draws within them keep
        // their order.
        const Enlaces maestros = tabla.isEmpty() ? Enlaces() : Maestros(GetTabla(tabla));
        const Enlaces plurales = tabla.isEmpty() ? Enlaces() : Plurales(GetTabla(tabla));
        // A link is followed half of the time, otherwise a plural two times in three. When neither
        // is taken or there is none, the view lists a table that need have nothing to do with the
        // record.
        if (!maestros.isEmpty() && Azar(2)) {
            const auto [campo, otra] = maestros.at(Azar(maestros.size()));
            Anota(nivel, campo + ':');
            return {Proceso(tabla, campo, otra, odFicha,
                            {ciLeerFichaMaestro, {campo.constData()}, {{ciAddFichaSalida, {}, {}}}}),
                    // Qt draws no page in QML within a scene.
                    Total(enPanel || Azar(4) ? Ficha(otra, nivel, enPanel, !Azar(3)) : EnQml(otra, nivel))};
        }
        if (!plurales.isEmpty() && Azar(3)) {
            const auto [plural, otra] = plurales.at(Azar(plurales.size()));
            Anota(nivel, plural + ':');
            // What is written may take a record out of the list.
            static const char* const filtros[] = {"1", "#VISTA=0", "left(#NAME,1)!\"s\""};
            // The third filter reads #NAME, so it is drawn only for a table that has this field.
            const int filtro = Textos(GetTabla(otra)).contains("NAME") ? Azar(3) : Azar(2);
            Anota(nivel, QByteArray("  of which ") + filtros[filtro]);
            // The number of the filter belongs to the name of the process, since each filter needs
            // its own: a plural X gives X0, X1 and X2, apart from the unfiltered X in SuyaOPlural.
            return {Proceso(tabla, plural + QByteArray::number(filtro), otra, odLista,
                            {ciCargarHistorico,
                             {plural.constData()},
                             {{ciFiltrarLista, {filtros[filtro]}, {}}, {ciAddListaSalida, {}, {}}}}),
                    Lista(otra, nivel, enPanel)};
        }
        const QByteArray otra = Tablas().at(Azar(Tablas().size()));
        return {Todas(otra), Lista(otra, nivel, enPanel)};
    }

    ZCIdentificadorTotal EnRejilla(const QByteArray& tabla, int nivel)
    {
        const QByteArray id = NuevoId();
        Anota(nivel, "grid " + id + ' ' + tabla);
        const QList<QByteArray> textos = Textos(GetTabla(tabla));
        // The columns and the list of editable ones keep only pointers into these strings, so the
        // strings must live, unchanged, until the grid is made.
        QList<QByteArray> formulas;
        for (const QByteArray& texto : textos)
            formulas += '#' + texto;
        // The code is shown but stays out of `editables`, which gets the texts alone.
        std::vector<ColumnaRejilla> columnas{{"#ID", "Código", 70}};
        std::vector<const char*> editables;
        for (int i = 0; i < textos.size(); ++i) {
            columnas.push_back({formulas.at(i).constData(), textos.at(i).constData(), 150});
            editables.push_back(formulas.at(i).constData());
        }
        ZCMapObjeto* rejilla = ::Rejilla(m_caja, id.constData(), id.constData(), tabla.constData(), nullptr, columnas);
        HazEditable(rejilla, editables);
        SetMultiseleccionRejilla(rejilla, Azar(2));
        // A quarter of the grids get the clock. A third of the rest get the click, which is a
        // quarter again, and half have neither.
        if (!Azar(4)) {
            Anota(nivel, "  its clock filters it");
            SetTimerRejilla(rejilla, msReloj);
            Maneja(rejilla, sgTimer, {{ciFiltrarLista, {"#VISTA=0"}, {}}});
        } else if (!Azar(3)) {
            Anota(nivel, "  a click marks all of its records");
            const QByteArray marca = Marca(tabla);
            for (const char* cuantas : {"HAY", "VAN"})
                PonVariable(rejilla, cuantas, tvNumerico);
            // The first pass counts the list into HAY, the second marks each record and counts it
            // into VAN. If there are 5 records and marking makes the second pass end after 3, VAN
            // differs from HAY and the message appears. Both are set to 0 first, or another click
            // would add to the old counts.
            Maneja(rejilla, sgItemSimpleClick,
                   {{ciSetVariableLocal, {"HAY", "0"}, {}},
                    {ciSetVariableLocal, {"VAN", "0"}, {}},
                    {ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"HAY", "HAY+1"}, {}}}},
                    {ciRecorrerListaSoloLectura,
                     {},
                     {{ciEjecutarProceso, {marca.constData(), "2"}, {}}, {ciSetVariableLocal, {"VAN", "VAN+1"}, {}}}},
                    {ciIf, {"VAN!HAY"}, {{ciMensaje, {noLlega}, {}}}}});
        }
        return Total(rejilla);
    }

    ZCMapObjeto* De(EMITipoMapObjeto tipo, const char* que, const QByteArray& tabla, int nivel)
    {
        const QByteArray id = NuevoId();
        // Noted before the contents are built, so the line of a view stands above those of the
        // views within it.
        Anota(nivel, que + (' ' + id) + ' ' + tabla);
        return Nuevo(m_caja, tipo, id.constData(), id.constData(), GetTabla(tabla));
    }

    ZCIdentificadorTotal Lista(const QByteArray& tabla, int nivel, bool enPanel)
    {
        const QByteArray nombre = '#' + Textos(GetTabla(tabla)).first();
        // Shapes 5 to 9 hold other views and are drawn only while a level is left. At the deepest
        // level 0 to 4 remain, of which 3 and 4 are both a grid.
        switch (Azar(nivel < masHondo ? 10 : 5)) {
        case 0: {
            ZCMapObjeto* lista = De(moListView, "list", tabla, nivel);
            SetFormulaContenidoListView(lista, Formula(nombre.constData()));
            return Total(lista);
        }
        case 1: return Total(De(moArbol, "tree", tabla, nivel));
        case 2: {
            ZCMapObjeto* casillero = De(moCasillero, "cards", tabla, nivel);
            // The level keeps views out of the card, and being in a panel keeps out locks and
            // linked fields.
            SetFormularioCasillero(casillero, Ficha(tabla, masHondo, true, false)->GetFullID());
            SetComandoCasillero(casillero, casEditar);
            return Total(casillero);
        }
        case 5: {
            ZCMapObjeto* bloc = De(moBlocFormularios, "block", tabla, nivel);
            // The drawn number is taken directly as a value of the enumeration, so 0, 1 and 2 must
            // all be values of it.
            SetCambioEnFichaBlocFormularios(bloc, EMICambioEnFichaBlocFormularios(Azar(3)));
            Anota(nivel, "  changes: " + QByteArray::number(GetCambioEnFichaBlocFormularios(bloc)));
            SetFormularioBlocFormularios(bloc, Ficha(tabla, nivel + 1, enPanel, !Azar(3))->GetFullID());
            return Total(bloc);
        }
        case 6: {
            ZCMapObjeto* alternador = De(moAlternadorLista, "alternator", tabla, nivel);
            // Both sides are built over the same table, so that switching changes the shape and
            // not the list.
            SetIdObjetoAlternadorLista(alternador, 0, Lista(tabla, nivel + 1, enPanel));
            SetIdObjetoAlternadorLista(alternador, 1, EnRejilla(tabla, nivel + 1));
            return Total(alternador);
        }
        case 7:
        case 8: {
            ZCMapObjeto* vistas = De(moMultiVista, "combined view", tabla, nivel);
            SetModoMultiVista(vistas, Azar(3) ? mviMultiObjeto : mviArbol);
            const bool enArbol = GetModoMultiVista(vistas) == mviArbol;
            Anota(nivel, enArbol ? "  as a tree" : "  side by side");
            SetIdObjetoMultiVista(vistas, 0, EnRejilla(tabla, nivel + 1));
            // The process leads from the grid, as view 0, to view 1. A tree asks for lists only,
            // so it never gets a form here.
            const QList<ZCIdentificadorTotal> otra = SuyaOPlural(tabla, nivel + 1, enPanel, enArbol);
            SetIdProcesoMultiVista(vistas, 0, otra.first());
            SetIdObjetoMultiVista(vistas, 1, otra.last());
            return Total(vistas);
        }
        case 9: {
            ZCMapObjeto* paneles = De(moMultipanel, "panels", tabla, nivel);
            SetZoomMultipanel(paneles, 100);
            if (Azar(2)) {
                Anota(nivel, "  one for each record");
                SetModoMultipanel(paneles, mpaNormal);
                // What is repeated in panels is built at the deepest level, so it holds no further
                // views.
                const QList<ZCIdentificadorTotal> otra = SuyaOPlural(tabla, masHondo, true, false);
                SetProcesoMultipanel(paneles, otra.first());
                SetIdObjetoPVCMultipanel(paneles, otra.last());
            } else {
                Anota(nivel, "  by value");
                SetModoMultipanel(paneles, mpaMultipartir);
                const Enlaces maestros = Maestros(GetTabla(tabla));
                // The records are parted by the first link, or, in a table without links, by the
                // first character of the first text, as in left(#NAME,1).
                SetFormulaCampoMultipanel(
                    paneles,
                    Formula(
                        (maestros.isEmpty() ? "left(" + nombre + ",1)" : '#' + maestros.first().first).constData()));
                SetIdObjetoPVCMultipanel(paneles, Lista(tabla, masHondo, true));
            }
            return Total(paneles);
        }
        default: return EnRejilla(tabla, nivel);
        }
    }

    /// Beside a list: the record of its row in a form, or what belongs to it.
    QList<ZCIdentificadorTotal> SuyaOPlural(const QByteArray& tabla, int nivel, bool enPanel, bool soloListas)
    {
        const Enlaces plurales = Plurales(GetTabla(tabla));
        // With `soloListas` a plural is taken whenever there is one, otherwise half of the time.
        if (!plurales.isEmpty() && (soloListas || Azar(2))) {
            const auto [plural, otra] = plurales.at(Azar(plurales.size()));
            return {Proceso(tabla, plural, otra, odLista,
                            {ciCargarHistorico, {plural.constData()}, {{ciAddListaSalida, {}, {}}}}),
                    EnRejilla(otra, nivel)};
        }
        if (soloListas) {
            // Nothing belongs to this record but a list is required, so one of any table stands
            // in.
            const QByteArray otra = Tablas().at(Azar(Tablas().size()));
            return {Todas(otra), EnRejilla(otra, nivel)};
        }
        // Who locks a record bars its row, too.
        const QScopedValueRollback<bool> dosVeces(m_dosVeces, true);
        // The form is built before the rollback takes effect, so it finds m_dosVeces set and does
        // not lock. After the return the old value is back.
        return {Esta(tabla), Total(Ficha(tabla, nivel, enPanel, !Azar(3)))};
    }

    ZCMapCaja* m_caja;
    const QString m_paginas;
    const quint32 m_semilla;
    QRandomGenerator m_azar;
    // Counted up before use, so the first identifier ends in 1.
    int m_numero = 0;
    bool m_dosVeces = false; ///< the record also stands in a list beside its form
    QStringList m_arbol;
    QByteArray m_tabla;
    const ZCMapObjeto* m_raiz = nullptr;
};
