/*
 * Breaks or extends one complete solution in many small ways and checks what the error report then
 * says: the fault has to be named, and sound constructions have to stay silent. The data functions
 * store a closure per row in m_casos, under the row's name, and eachIsAnError() later runs the one
 * of the current row against the shared m_solucion. What those closures add stays there, so the
 * runner compares the errors before and after, and some rows build on objects of earlier ones. The
 * emptying test is different: it works in forked copies of the process and leaves the shared
 * solution as it was.
 */
#include "core/kinds/Action.h"
#include "core/kinds/Actualizacion.h"
#include "core/kinds/Busqueda.h"
#include "core/kinds/CalculoInforme.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Casillero.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Funcion.h"
#include "core/kinds/HaceFalta.h"
#include "core/kinds/Indice.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Marco.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/Subcontrol.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TraspasoCampo.h"
#include "core/kinds/Trigger.h"
#include "core/kinds/TuboFicha.h"
#include "core/kinds/TuboLista.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Impresos.h"
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"
#include "tests/core/values/Semillas.h"

#include <QtTest>

#include <algorithm>
#include <functional>
#include <random>

#include <sys/wait.h>
#include <unistd.h>

/// What is valid, but does nothing for the people who use it, or not what they expect, is told to the developer.
class tst_errores_sin_efecto : public QObject
{
    Q_OBJECT
private slots:
    // Qt Test calls this once before the first test, so the slots share a single solution. What
    // one slot adds is still there for the next.
    void initTestCase() { m_solucion = CreaSolucion(); }
    // The rows have to supply a uint column named semilla, because the test fetches it by that
    // name and type.
    void whatIsEmptiedIsNamed_data() { PonSemillas(1); }
    // Has to run while the solution is still free of errors. Its children call a case reported as
    // soon as ErroresSolucion() returns anything, so errors left over from the other slots would
    // make each emptied property look reported. Qt Test runs the slots in the order of
    // declaration, which puts this one first.
    void whatIsEmptiedIsNamed();
    void eachIsAnError_data();
    void eachIsAnError();
    void everyValueIsAsked_data();
    // Has rows of its own but no checks of its own: it calls eachIsAnError(), which finds the
    // closure by the name of the current row.
    void everyValueIsAsked();
    void whatIsWrittenAsOnPaper_data();
    void whatIsWrittenAsOnPaper();
    void aLimitIsComparedWithItsField();
    void aLineWithoutItsVariableIsToldOnce();
    void aMenuThatLeadsNowhere();
    // Closes the boxes through GetEstibador(), where aMenuThatLeadsNowhere() also gets its extra
    // application box. After this the pointers in m_solucion must not be used.
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }

private:
    using Rompe = std::function<void(ZCMapCaja*)>;
    // Null until initTestCase() has run. The cases put most tables in datos, and most forms, lists
    // and processes in aplicacion. A closure receives aplicacion as its argument and reaches datos
    // through this member.
    Solucion m_solucion{};
    // The key is the row's name, which the runner gets back from QTest::currentDataTag(). Names
    // have to be unique across both data functions that fill the map: a second insert under the
    // same name replaces the first closure, and both rows would then run the later one.
    QMap<QByteArray, Rompe> m_casos;
};

/// A formula, a reference or a name in a line, in which something stands.
struct Lleno
{
    // Not owned: it points into the solution. The pointer also holds in a child made by fork(),
    // where the same address leads to the child's copy of the object.
    ZCMapObjeto* objeto;
    // Index of the property in objeto, from 0 to GetNumeroPropiedades() - 1.
    int propiedad;

    // The bare name, without the kind. An entry such as "Icono" in the table of exemptions is
    // compared with this, and so covers that property in whatever kind it occurs.
    QString GetNombre() const
    {
        QString nombre;
        objeto->GetNombrePropiedad(propiedad, nombre);
        return nombre;
    }
    /// The property of a kind, or the parameter of a command.
    QString GetClase() const
    {
        // Builds the key by which ReuneLlenos() groups, such as "Acción: Objeto 3". The same text
        // is looked up in the table of exemptions, so a change of its form makes the entries with
        // a colon match nothing.
        QString de;
        objeto->GetMapInfoNombreSingular(de);
        // Lines share the one kind moInstruccion. Grouped by kind, all commands would fall
        // together by parameter name, and as two members of a group are tried, most commands would
        // be left out. The description of the command splits them.
        if (objeto->GetTipo() == moInstruccion)
            de = GetDescripcionComandoInstruccion(objeto);
        return de + QLatin1String(": ") + GetNombre();
    }
    // The path to the object, for the message of a failure. It climbs from the object to its
    // outermost parent and puts each identifier in front, so a part UNO whose parent NADA has no
    // parent itself gives "/NADA/UNO".
    QString GetLugar() const
    {
        QString lugar;
        for (const ZCMapObjeto* o = objeto; o; o = o->GetObjetoPadre())
            lugar.prepend(QLatin1Char('/') + o->GetIdentificador().GetTexto());
        return lugar;
    }
    // Const for the pair of pointer and index, not for the object, which is changed for good.
    // Nothing keeps the old value, so this belongs in the forked child.
    void Vacia() const
    {
        // Chooses by the type in which the property is stored, as the second switch of EstaLleno()
        // does when it reads. A new type has to be added in both places, since the default treats
        // a property as a QString.
        switch (objeto->GetTipoDeDatoPropiedad(propiedad)) {
        case tdFormula: objeto->SetDataPropiedad(propiedad, ZCFormula()); break;
        case tdListaFormulas: objeto->SetDataPropiedad(propiedad, QList<ZCFormula>()); break;
        case tdReferencia: objeto->SetDataPropiedad(propiedad, ZCIdentificadorRef()); break;
        case tdReferenciaTotal: objeto->SetDataPropiedad(propiedad, ZCIdentificadorTotal()); break;
        default: objeto->SetDataPropiedad(propiedad, QString()); break;
        }
    }
};

// Tells whether the property is worth emptying: somebody can see and edit it, it is a formula, a
// reference or a text in a line, and something stands in it. Calculated properties are left out
// because nobody fills them by hand.
static bool EstaLleno(const ZCMapObjeto* o, int i)
{
    if (!o->IsEnablePropiedad(i) || !o->IsVisiblePropiedad(i) || o->GetTipoEditorPropiedad(i) == teCalculada)
        return false;
    // Two types play a part. The resolved one says what the property means, and decides here
    // whether it counts. The stored one says how to read it, further down. In a line they can
    // differ: GetErrorDe() writes a formula into a parameter as a plain QString.
    switch (o->ResuelveTipoDeDatoPropiedad(i)) {
    case tdTexto:
        // A plain text counts in a line, where it can name a variable, a file or a record in
        // memory. In other kinds it is passed over.
        if (o->GetTipo() != moInstruccion)
            return false;
        break;
    case tdFormula:
    case tdListaFormulas:
    case tdReferencia:
    case tdReferenciaTotal: break;
    default: return false;
    }
    // Reads by the stored type, because Propiedad<T>() needs the type in which the value lies. A
    // formula kept as text in a line therefore ends in the default branch and is read as a
    // QString.
    switch (o->GetTipoDeDatoPropiedad(i)) {
    case tdFormula: return !o->Propiedad<ZCFormula>(i).isEmpty();
    case tdListaFormulas: return !o->Propiedad<QList<ZCFormula>>(i).isEmpty();
    case tdReferencia: return !o->Propiedad<ZCIdentificadorRef>(i).IsEmpty();
    case tdReferenciaTotal: return !o->Propiedad<ZCIdentificadorTotal>(i).IsEmpty();
    default: return !o->Propiedad<QString>(i).isEmpty();
    }
}

/// An empty value clears a date, which may well be meant; and lines say which of their parameters may be missing.
static bool SeVaciaAdrede(const ZCMapObjeto* o, int i)
{
    // For a line the command itself is asked first, parameter by parameter. A parameter that it
    // lets go missing is excused whatever the others hold.
    const EMITipoMapObjeto kind = o->GetTipo();
    if (kind == moInstruccion && PuedeFaltarParamInstruccion(GetComandoInstruccion(o), i))
        return true;
    // Just lines, components of an update and calculations of a report can go on to the test for
    // dates. In other kinds an emptied property is not excused here.
    if (kind != moInstruccion && kind != moComponenteActualizacion && kind != moCalculoInforme)
        return false;
    // Looks at what each property of the object refers to, not at property i alone. One reference
    // to something that keeps a date excuses the whole object: in a line that sets VENCIMIENTO,
    // both the name of the field and its value are left out of the test.
    for (int n = 0; n < o->GetNumeroPropiedades(); ++n)
        if (GuardaFecha(o->GetObjetoPropiedad(n)))
            return true;
    return false;
}

/// What the system derives from other objects is made anew when one of them changes.
static void ReuneLlenos(const ZCContenedorMapObjetos* contenedor, QMap<QString, QList<Lleno>>& llenos)
{
    // Goes through the kinds by number and through the objects of each, appends each filled
    // property to the list of its class, and then descends. Lists arise through an append, so no
    // list in the map is empty, which the caller needs for first().
    for (int kind = 0; kind < moNumeroDeTipos; ++kind) {
        QList<const ZCMapObjeto*> objetos;
        contenedor->GetObjetos(EMITipoMapObjeto(kind), objetos);
        for (const ZCMapObjeto* objeto : qAsConst(objetos)) {
            // The jump comes before the descent as well, so the parts of such an object are
            // skipped together with it.
            if (objeto->EsObjetoAuto())
                continue;
            for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i)
                if (EstaLleno(objeto, i) && !SeVaciaAdrede(objeto, i)) {
                    // GetObjetos() hands out const pointers, while Vacia() has to write. The walk
                    // itself changes nothing; the write happens later, in a child process.
                    const Lleno lleno{const_cast<ZCMapObjeto*>(objeto), i};
                    llenos[lleno.GetClase()].append(lleno);
                }
            // An object holds others just as a box does: a table its fields, a process its lines,
            // a line the lines of its block. Without this step nested lines would not be tried.
            ReuneLlenos(objeto, llenos);
        }
    }
}

/// A property that nobody misses stands in the table. Whoever adds one has seen that nothing goes wrong without it, or
/// that its maker sees it at the first look. Each is emptied in a copy of the whole solution.
void tst_errores_sin_efecto::whatIsEmptiedIsNamed()
{
    // An entry without a colon exempts a property by its name in any kind; one with a colon
    // exempts it in that kind or command alone. "Título" covers all titles, whereas "Acción:
    // Objeto 3" leaves the other objects of an action under test.
    static const QSet<QString> puedenFaltar = {
        // Of any kind: decoration, what is shown, conditions that hold without a formula, and forms of lists
        "Icono", "Icono nulo", "Dibujo", "Toolbar", "Título", "Título opcional", "Contenido", "Contenido cuerpo",
        "Campo objeto", "Campo objeto dibujo", "Contenido inicial", "Condición de visible",
        "Condición de visible inicial", "Condición de activo", "Condición activo", "Sólo lectura",
        "Condición para editar cuerpo", "Condición para indexar", "Condición para modificar", "Formula filtro",
        "Formulario alta", "Formulario modificación", "Formulario baja", "Formulario de alta",
        "Formulario de modificación", "Formulario de baja", "Vista de datos de lista", "Salto de página",
        // Searches ask for what their limits do not say, or for nothing
        "Límite inicial", "Límite final", "Búsqueda: Formulario",
        // What shows less at the first look
        "Acción: Objeto 3", "Cesta: Rejilla", "Control: Campo", "Control: Objeto", "Subcontrol: Formulario",
        "Marco: Formulario principal", "Marco: Menú principal", "Ítem esquema: Tabla", "Ítem esquema: Objeto",
        "Multipanel: Objeto", "Multipanel: Campo", "Proceso sincronizador", "MultiVista: Objeto 2",
        "MultiVista: Objeto 3", "Alternador de lista: Objeto 1", "Alternador de lista: Objeto 2",
        "Alternador de lista: Objeto 3", "Alternador de lista: Objeto 4",
        // What has another way: the open list's own form, a question for the path, codes of their own
        "Acción: Formulario", "Informe: Ruta del fichero", "Tabla: Tabla de datos padre"};
    QFETCH(uint, semilla);
    // The row's seed fixes the sequence of random numbers, so a failure can be met again by
    // running the same row.
    std::mt19937 azar{semilla};
    QMap<QString, QList<Lleno>> llenos;
    for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion})
        ReuneLlenos(caja, llenos);
    // Collects the failures instead of stopping at the first, so one run lists all the silent
    // properties it has met.
    QStringList callados;
    int cuantos = 0;
    for (QList<Lleno>& clase : llenos) {
        // The members of a class share their GetClase(), so the first one speaks for them all.
        // Both forms of an entry are tried: the bare name, and kind with name.
        if (puedenFaltar.contains(clase.first().GetNombre()) || puedenFaltar.contains(clase.first().GetClase()))
            continue;
        // Shuffled before two are taken, so the seed decides which ones. Without it the same two
        // objects at the front of each class would be tried in each row.
        std::shuffle(clase.begin(), clase.end(), azar);
        // At most two of a class, as each costs a process and a check of the whole solution. mid()
        // gives just one where the class has one.
        for (const Lleno& lleno : clase.mid(0, 2)) {
            // The child gets a copy of the whole memory, solution included, empties the property
            // there and answers through its exit code. The parent's solution keeps its value, so
            // the next case starts from the same state.
            const pid_t copia = fork();
            if (copia == 0) {
                lleno.Vacia();
                GetEstibador()->ReinitHistoricos();
                // Emptying can leave a fault in the object itself or in another that uses it.
                // Hence two questions: the outermost object that holds the property, and then the
                // whole solution. An error from either is enough.
                const ZCMapObjeto* principal = lleno.objeto->GetObjetoPrincipal();
                ZCMapErrorInfo info(principal->GetTipo(), principal->GetIdentificador(), nullptr);
                // Code 0 means that somebody reported it, 1 that nobody did. _exit() ends the
                // child without running exit handlers or flushing buffers copied from the parent;
                // with exit() the output of the test could appear twice.
                _exit(principal->GetErrores(&info) || !ErroresSolucion(m_solucion).isEmpty() ? 0 : 1);
            }
            // Starts at a value that is no success. If fork() fails, copia is -1, no child fills
            // in the status, and the case ends up in the list of failures instead of passing
            // unnoticed.
            int fin = -1;
            QCOMPARE(waitpid(copia, &fin, 0), copia);
            ++cuantos;
            // The status is zero just for a normal end with code 0. Silence arrives as a normal
            // end with another code, and a crash as no normal end at all, which the text marks
            // with " CAE".
            if (fin != 0)
                callados += lleno.GetClase() + QLatin1String(": ") + lleno.GetLugar() + (WIFEXITED(fin) ? "" : " CAE");
        }
    }
    // Guards against an empty success: if the walk gathered nothing, or the exemptions swallowed
    // nearly everything, callados would be empty too and the test would prove nothing.
    QVERIFY(cuantos > 100);
    QVERIFY2(callados.isEmpty(), qPrintable(callados.join(QLatin1Char('\n'))));
}

// Uses the id as the name as well. It returns the process so that a caller can still set its
// origin, its destination or its variables.
static ZCMapObjeto* Proceso(ZCMapCaja* caja, const char* id, const std::vector<Paso>& pasos)
{
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, id);
    PonPasos(proceso, pasos);
    return proceso;
}

// Qt Test runs this to the end before the first row is tried, so here the closures are just
// stored. They run later, in the order of the rows, and their objects stay. A row that uses an
// object of an earlier one, as "a process of a form in a list, too" uses MARCA_FORM, has to stay
// behind it.
void tst_errores_sin_efecto::eachIsAnError_data()
{
    QTest::addColumn<QString>("error"); // nothing for what is right
    // Adds the row and stores its closure under the same name. The closure outlives this function,
    // so what it captures has to be copied: hence [=] throughout, and const char* arguments that
    // point to string literals. A reference to a local would dangle by the time the row runs.
    const auto caso = [this](const char* nombre, const char* error, const Rompe& rompe) {
        m_casos.insert(nombre, rompe);
        QTest::newRow(nombre) << QString::fromUtf8(error);
    };
    // Makes a form with or without a button that deletes, and a list that uses it as its form for
    // deletion. The ids depend on the flag because both results stay in the same box.
    const auto baja = [](bool conEliminar) {
        return [conEliminar](ZCMapCaja* caja) {
            const char* id = conEliminar ? "QUE_ELIMINA" : "SOLO_MIRA";
            Formulario formulario(caja, id, id, "CLIENTES", "CLIENTE", 400, 200);
            formulario.Botones(conEliminar);
            ZCMapObjeto* rejilla =
                Nuevo(caja, moRejilla, conEliminar ? "R1" : "R2", "Lista", Busca(caja, moTabla, "CLIENTES"));
            SetFormularioBajaRejilla(rejilla, Total(formulario.Objeto()));
        };
    };
    caso("a form that deletes", "", baja(true));
    caso("a form that cannot delete", "elija «Eliminar controlado» en su «Comando»", baja(false));
    caso("a script that cannot be read", "CLIENTE/AJUSTA_NIF, línea 2", [](ZCMapCaja* caja) {
        auto* manejador =
            const_cast<ZCMapObjeto*>(Busca(caja, moFormulario, "CLIENTE"))->GetObjeto(moEventoSlot, Id("AJUSTA_NIF"));
        SetFileScriptEventoSlot(manejador, QStringLiteral("var nif = 1;\nif (nif {\n"));
    });
    // The path begins with the name of the box, ribera.zca, but no file of that name has been put
    // in its bank.
    caso("a script without its file", "No existe el fichero del script: ribera.zca/nada.js", [](ZCMapCaja* caja) {
        ZCMapObjeto* proceso = Nuevo(caja, moProceso, "SIN_FICHERO", "Sin fichero");
        SetLenguajeProceso(proceso, 1);
        SetPathFileScriptProceso(proceso, QStringLiteral("ribera.zca/nada.js"));
    });
    // otra.js is included within a block comment of the script, and nada.js outside it. The
    // expected path shows what "(CurrentProject)" stands for in this box:
    // "(CurrentProject)/nada.js" becomes "ribera.zca/nada.js".
    caso("a script that lacks what it includes", "No existe el fichero del script: ribera.zca/nada.js",
         [](ZCMapCaja* caja) {
             auto* manejador = const_cast<ZCMapObjeto*>(Busca(caja, moFormulario, "CLIENTE"))
                                   ->GetObjeto(moEventoSlot, Id("AJUSTA_NIF"));
             SetFileScriptEventoSlot(manejador, QStringLiteral("/*\n#include \"otra.js\"\n*/\n"
                                                               "#include \"(CurrentProject)/nada.js\"\nnada();\n"));
         });
    // The bad line is the second of mal.js itself, right after its #include. The number has to be
    // counted in that file: lines brought in from clientes.js would push it further down.
    caso("an error behind what a script includes", "mal.js, línea 2", [](ZCMapCaja* caja) {
        // The file goes into the bank of the box, where the process below finds it by the name of
        // the box and its own: ribera.zca/mal.js.
        caja->GetBank()
            .NewItemFile(QStringLiteral("mal.js"))
            ->SetContenido("#include \"(CurrentProject)/comun/clientes.js\"\nif (mal {\n");
        ZCMapObjeto* proceso = Nuevo(caja, moProceso, "MAL", "Mal");
        SetLenguajeProceso(proceso, 1);
        SetPathFileScriptProceso(proceso, QStringLiteral("ribera.zca/mal.js"));
    });
    // CUENTA is declared by the line that sets it, and so holds text. CUENTA+1 looks like
    // counting, and the message asks for a form that shows the joining. The row "a number joined
    // on purpose" uses that form and is left alone.
    caso("a counter of text", "escriba \"\"+CUENTA+1", [](ZCMapCaja* caja) {
        Proceso(caja, "CUENTA_MAL",
                {{ciSetVariableLocal, {"CUENTA", "CUENTA+1"}, {}}, {ciMensaje, {"CUENTA", "0"}, {}}});
    });
    // The answer to a question is text as well. Letter by letter "10" comes before "9", so EDAD>9
    // would not do for ages what it seems to say.
    caso("a comparison of text", "La variable EDAD guarda texto", [](ZCMapCaja* caja) {
        Proceso(caja, "COMPARA_MAL",
                {{ciPedirDato, {"\"Edad\"", "EDAD", "0"}, {}}, {ciIf, {"EDAD>9"}, {{ciMensaje, {"\"Sí\"", "0"}, {}}}}});
    });
    // A loop without its increment counts in its block, or never ends.
    const auto bucle = [](const char* id, const char* condicion, const Paso& dentro) {
        // The three parameters are the variable, its first value and the condition; the increment
        // is left out. Whether the loop can end then depends on the condition and on the step
        // handed in as dentro, which stands in the block behind a message.
        return [=](ZCMapCaja* caja) {
            Proceso(caja, id, {{ciFor, {"DIA", "1", condicion}, {{ciMensaje, {"DIA", "0"}, {}}, dentro}}});
        };
    };
    const Paso otro{ciMensaje, {"2", "0"}, {}};
    // The block just shows messages, so DIA stays at 1, and 1<=31 holds for ever.
    caso("a loop that counts nothing", "No acaba nunca, porque DIA no cambia. Escriba aquí cuánto",
         bucle("SIN_FIN", "DIA<=31", otro));
    // Here the block itself takes DIA from 1 upwards, and the condition fails at 32. The missing
    // increment alone is no error.
    caso("a loop that counts in its block", "",
         bucle("CUENTA_DENTRO", "DIA<=31", {ciSetVariableLocal, {"DIA", "DIA+1"}, {}}));
    // The variable does not change, but a line in the block can end the whole process, so there is
    // a way out.
    caso("a loop that ends its process", "",
         bucle("ACABA_DENTRO", "DIA<=31", {ciIf, {"now()>date(2026,1,1)"}, {{ciFinalizarProceso, {}, {}}}}));
    // DIA is a variable of the form, and the loop in CUENTA reaches its increment through the
    // handler SUMA. Whoever judges the loop has to follow that call, or this sound form would be
    // reported.
    caso("a loop that counts in another handler", "", [](ZCMapCaja* caja) {
        Formulario formulario(caja, "CUENTA_OTRO", "Cuenta otro", "FACTURAS", "FACTURA", 400, 200);
        PonVariable(formulario.Objeto(), "DIA", tvNumerico);
        formulario.Manejador("SUMA", "Suma", {0, 0, 90, 28}, {{ciSetVariableLocal, {"DIA", "DIA+1"}, {}}}, "1");
        formulario.Manejador("CUENTA", "Cuenta", {99, 0, 90, 28},
                             {{ciFor, {"DIA", "1", "DIA<=31"}, {{ciInterfazPVCEjecutarEventoSlot, {"SUMA"}, {}}}}},
                             "1");
    });
    // With a condition by equality the loop runs while DIA is still 1. That is taken as waiting,
    // and nothing is reported although no line changes DIA.
    caso("a loop that goes on while nothing comes", "", bucle("ESPERA", "DIA=1", otro));
    // The condition also reads the clock, which changes without any help from the block, so the
    // loop can end even if DIA stays the same.
    caso("a loop that reads something else", "", bucle("HASTA_LAS_8", "DIA<40&now()<time(8,0)", otro));
    // A variable that a line declares holds text, and so do those in which it puts dates.
    const auto compara = [](const char* id, const char* valor, const char* condicion) {
        // CUANDO gets its value in a line and holds text for that reason. valor decides what that
        // text was before, a day, a moment or a word, and condicion how it is compared.
        return [=](ZCMapCaja* caja) {
            Proceso(caja, id,
                    {{ciSetVariableLocal, {"CUANDO", valor}, {}}, {ciIf, {condicion}, {{ciMensaje, {"1", "0"}, {}}}}});
        };
    };
    // CUANDO holds a day that has become text, and on the left of the comparison it is compared as
    // such. For today() the advice is the type «Fecha»; for now(), in the next row, it is
    // «Tiempo».
    caso("a day that is compared as text",
         "La variable CUANDO guarda texto, y aquí se compara como fecha. Elija «Fecha»",
         compara("DIA_MAL", "today()", "CUANDO<today()"));
    caso("a moment that is compared as text", "Elija «Tiempo»", compara("MOMENTO_MAL", "now()", "CUANDO>=now()"));
    // The same comparison as in DIA_MAL, but what was put in is a word. The report goes by the
    // value that the variable was given, not by the comparison alone.
    caso("a text that is compared with a day", "", compara("DIA_BIEN", "\"hoy\"", "CUANDO<today()"));
    // With the day on the left the same variable raises no error. The side on which CUANDO stands
    // is the one difference from DIA_MAL.
    caso("a day at the right", "", compara("DIA_DERECHA", "today()", "today()<CUANDO"));
    // Next to a moment a day is its first moment.
    const auto hasta = [](const char* id, const char* condicion) {
        // HASTA and LLEGA are declared with types, a day and a moment, so these rows are about
        // comparing the two and not about text.
        return [=](ZCMapCaja* caja) {
            ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, id);
            PonVariable(proceso, "HASTA", tvFecha);
            PonVariable(proceso, "LLEGA", tvTiempo);
            PonPasos(proceso, {{ciIf, {condicion}, {{ciMensaje, {"1", "0"}, {}}}}});
        };
    };
    // date(2026,1,31) counts as that day at 00:00, so the equality holds at midnight and at no
    // other time of that day.
    caso("a moment that is no day", "el resto de ese día queda fuera", hasta("ES_DIA", "now()=date(2026,1,31)"));
    // If HASTA is 31 January, 10:00 on that day is already later than its first moment, and the
    // last day is left out. toDate() on the left side compares day with day.
    caso("a moment up to a day", "Ponga la primera en toDate()", hasta("HASTA_DIA", "now()<=HASTA"));
    caso("a moment after an hour", "Ponga la primera en toTime()", hasta("DE_NOCHE", "LLEGA>=time(22,0)"));
    // These read well with a day as its first moment: now()<HASTA is before that day, and
    // now()>=HASTA is from that day on. The others first take the day or the hour out of the
    // moment, or have the plain day or hour on the left.
    caso("a moment before a day, and the days and hours of moments", "",
         hasta("DIA_ENTERO", "now()<HASTA|now()>=HASTA|toDate(now())<=HASTA|HASTA=now()|"
                             "toTime(now())>=time(22,0)|time(6,0)>now()"));
    // HASTA+1 is the first moment of the following day, so the whole of HASTA is within the limit.
    // LLEGA=toDate(LLEGA) asks whether a moment has no hour, which is a sound use of midnight.
    caso("this night, up to the end of a day, and a moment without an hour", "",
         hasta("LAS_0", "now()>=time(22,0)|LLEGA<=HASTA+1|LLEGA=toDate(LLEGA)|LLEGA<=monthStart(today(),1)"));
    // To a moment a number adds seconds.
    const auto acaba = [](const char* id, EMITipoVariable tipo, const char* cuando) {
        // Sets DIAS to 7, puts the result of cuando in HASTA, and shows it. tipo, the type of
        // HASTA, is part of the case: seconds make sense in a moment, but are lost in a day.
        return [=](ZCMapCaja* caja) {
            ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, id);
            PonVariable(proceso, "DIAS", tvNumerico);
            PonVariable(proceso, "HASTA", tipo);
            PonPasos(proceso, {{ciSetVariableLocal, {"DIAS", "7"}, {}},
                               {ciSetVariableLocal, {"HASTA", cuando}, {}},
                               {ciMensaje, {"toText(HASTA)", "0"}, {}}});
        };
    };
    // now()+DIAS goes seven seconds ahead and not seven days, and HASTA, which keeps a day, would
    // mostly stay at today.
    caso("days that are added to a moment", "A una fecha con hora se le suman segundos",
         acaba("SUMA_DIAS", tvFecha, "now()+DIAS"));
    caso("a week that is added to a moment", "Para sumar días ponga la fecha en toDate()",
         acaba("SUMA_SEMANA", tvFecha, "now()+7"));
    // 7*86400 is 604800 seconds, which are seven days, so the factor shows that seconds are meant.
    caso("days of seconds", "", acaba("SUMA_SEGUNDOS", tvFecha, "now()+DIAS*86400"));
    // toDate() makes a day of the moment first, and to a day a number adds days, so DIAS is really
    // a week here.
    caso("days that are added to a day", "", acaba("SUMA_AL_DIA", tvFecha, "toDate(now())+DIAS"));
    // The same now()+7 as in SUMA_SEMANA, but into a variable that keeps a moment, where seven
    // seconds are a value that somebody can want.
    caso("seconds that are added to a moment", "", acaba("SUMA_RATO", tvTiempo, "now()+7"));
    // Taking away does not mirror adding: a number is subtracted as days. now()-3600 goes back
    // nearly ten years instead of one hour.
    caso("an hour that is taken from a moment", "pero se le restan días", acaba("RESTA_HORA", tvTiempo, "now()-3600"));
    caso("minutes that are taken from a moment", "use addTime()", acaba("RESTA_RATO", tvTiempo, "now()-60*DIAS"));
    // 3650+180*7 makes 4910 days. This is meant as days, and nothing is to be said about it.
    caso("ten years that are taken from a moment", "", acaba("RESTA_DIAS", tvTiempo, "now()-3650-180*DIAS"));
    // Works on a table of datos, so the box that the runner hands in has no name here. The trigger
    // stays in FORMAS_PAGO after the row.
    const auto niega = [this](EMITipoTrigger tipo) {
        return [=](ZCMapCaja*) {
            auto* tabla = const_cast<ZCMapObjeto*>(Busca(m_solucion.datos, moTabla, "FORMAS_PAGO"));
            PonPasos(CrearTriggerTabla(tabla, tipo), {{ciSetRetornoProcesoNo, {}, {}}});
        };
    };
    // Before the record is stored a refusal can still stop it. The same line in a trigger after it
    // comes too late, as "a rule that comes too late" expects.
    caso("a rule that refuses", "", niega(trgAltaAnterior));
    // The condition of the index is a script within a formula, and the variable is named just in a
    // string of that script. The report therefore has to look into scripts too, and not into
    // formulas alone.
    caso("an index whose script reads a variable", "El índice no puede leer RIBERA_DATOS/CAMBIO", [this](ZCMapCaja*) {
        const ZCMapObjeto* tabla = Busca(m_solucion.datos, moTabla, "FORMAS_PAGO");
        SetCondicionParaIndexar(const_cast<ZCMapObjeto*>(tabla->GetObjetoEn(moIndice, 0)),
                                Formula("/*JAVASCRIPT*/theApp.globalVarToInt(\"RIBERA_DATOS/CAMBIO\")"));
    });
    // The table is made over CLIENTES, and then the table above it is set to de. The two agree for
    // VISITAS_PRUEBA. LLAMADAS_PRUEBA names FAMILIAS, while its code goes on being that of a
    // record of CLIENTES.
    const auto cuelga = [this](const char* id, const char* de) {
        return [=](ZCMapCaja*) {
            Tabla tabla(m_solucion.datos, id, id, id, "CLIENTES");
            tabla.Codigo("Número", gclSiguiente, 3);
            tabla.Indice("ID", "Número", tiClaveUnica, {"ID"});
            SetIDTablaDatosPadre(tabla.Objeto(), Ref(m_solucion.datos, moTabla, de));
        };
    };
    caso("a table below another one", "", cuelga("VISITAS_PRUEBA", "CLIENTES"));
    caso("a table that is to be below a third one", "el código sigue siendo el de una ficha de CLIENTES",
         cuelga("LLAMADAS_PRUEBA", "FAMILIAS"));
    // Makes a fixed list with so many items and a field of CLIENTES that points to it. The two
    // rows stand on both sides of the limit: 35 items can still have one character each, and with
    // 36 the field would keep the 1 of item 10.
    const auto elige = [this](const char* lista, int items) {
        return [=](ZCMapCaja*) {
            ZCMapObjeto* dientes = Nuevo(m_solucion.datos, moTablaEstatica, lista, lista);
            for (int i = 0; i < items; ++i)
                dientes->NewObjeto(moTablaEstaticaItem);
            CrearCampoPunteroEstatica(const_cast<ZCMapObjeto*>(Busca(m_solucion.datos, moTabla, "CLIENTES")), dientes);
        };
    };
    caso("a fixed list with a character for each item", "", elige("DIENTES", 35));
    caso("a fixed list with more items than characters", "Quien elija el ítem 10 de DIENTES_DE_LECHE guardará 1",
         elige("DIENTES_DE_LECHE", 36));
    caso("a rule that comes too late", "Aquí no hace nada", niega(trgAltaPosterior));
    // A link that looks for its record by two parts
    const auto busca = [this](const char* id, EMITipoCampoPuntero enlace, const char* indice,
                              const QList<ZCFormula>& formulas) {
        // Adds to CLIENTES a field that looks for its record in TARIFAS_PRUEBA through an index,
        // with one formula for each part of the key. The field is named first and then given its
        // kind, table, index and formulas.
        return [=](ZCMapCaja*) {
            ZCMapObjeto* campo =
                const_cast<ZCMapObjeto*>(Busca(m_solucion.datos, moTabla, "CLIENTES"))->NewObjeto(moCampo);
            campo->SetIdentificadorOnly(Id(id), true);
            SetTipoCampoPuntero(campo, enlace);
            SetIDTablaEnlazada(campo, Ref(m_solucion.datos, moTabla, "TARIFAS_PRUEBA"));
            SetIDIndicePunteroIndirectoCampo(campo, Id(indice));
            SetFormulasDeResolucionCampo(campo, formulas);
        };
    };
    // Has to come before the rows that call busca(), whose fields refer to this table. POR_ZONA
    // has a unique key of two parts, and POR_TRAMO has a key that may repeat.
    caso("the rates that links look for", "", [this](ZCMapCaja*) {
        Tabla tarifas(m_solucion.datos, "TARIFAS_PRUEBA", "Tarifas", "Tarifa");
        tarifas.Codigo("Número", gclSiguiente, 4);
        tarifas.Numero("ZONA", "Zona", 3);
        tarifas.Numero("TRAMO", "Tramo", 3);
        tarifas.Indice("ID", "Número", tiClaveUnica, {"ID"});
        tarifas.Indice("POR_ZONA", "Zona y tramo", tiClaveUnica, {"ZONA", "TRAMO"});
        tarifas.Indice("POR_TRAMO", "Tramo", tiAceptaRepetidas, {"TRAMO"});
    });
    // A key that several records share does not say which of them the link is to take, even though
    // its one formula is there.
    caso("a link by a key that many share", "POR_TRAMO no es de clave única",
         busca("TARIFA_DE_MUCHAS", cpIndirectoVirtual, "POR_TRAMO", {ZCFormula("1")}));
    // POR_ZONA has the parts ZONA and TRAMO. One formula covers ZONA, so TRAMO is the part that
    // the message has to name.
    caso("a link without its last formula", "Falta la fórmula de TRAMO",
         busca("TARIFA_MAL", cpIndirectoVirtual, "POR_ZONA", {ZCFormula("1")}));
    // The list has two formulas but the first is empty, so counting them is not enough: the
    // message has to name ZONA, the part at that position.
    caso("a stored link without its first formula", "Falta la fórmula de ZONA",
         busca("TARIFA_REAL", cpIndirectoReal, "POR_ZONA", {ZCFormula(), ZCFormula("1")}));
    // Puts the field in a form as a check box. TIPO is chosen from a list, and a box that is on or
    // off cannot offer its items.
    const auto marca = [this](const char* id, const char* campo) {
        return [=](ZCMapCaja* caja) {
            Formulario f(caja, id, id, "CLIENTES", "CLIENTE", 300, 100);
            f.Columna(16, 16, 90, 100);
            SetTipoControl(f.Campo(campo), ctBotonDeCheck);
            f.Botones();
        };
    };
    caso("a choice from a list as yes or no", "Aquí solo se puede decir sí o no", marca("SI_O_NO", "#TIPO"));
    // The link is stored, and its value comes from a field of FORMA_PAGO. When somebody changes
    // DIAS there, this record is not touched and keeps the old link.
    caso("a stored link to whom another record names", "FORMA_PAGO.DIAS puede cambiar sin que cambie esta ficha",
         busca("TARIFA_AJENA", cpIndirectoReal, "ID", {ZCFormula("#FORMA_PAGO.DIAS")}));
    // The same formula, but as one part of a key by which a rate is looked up. Keeping the rate
    // that was found on that day is a sound purpose, so nothing is said.
    caso("a stored link to what held that day", "",
         busca("TARIFA_DEL_DIA", cpIndirectoReal, "POR_ZONA", {ZCFormula("#FORMA_PAGO.DIAS"), ZCFormula("1")}));
    // A formula that gives an empty text is still a formula. The second part counts as filled,
    // unlike the ZCFormula() of TARIFA_REAL.
    caso("a link with its formulas", "",
         busca("TARIFA_BIEN", cpIndirectoVirtual, "POR_ZONA", {ZCFormula("1"), ZCFormula("\"\"")}));
    // LISTA+1 has the form of a counter, but another line puts a comma behind LISTA. The variable
    // is a text that grows, and joining is what is wanted.
    caso("a text that grows", "", [](ZCMapCaja* caja) {
        Proceso(caja, "TEXTO_BIEN",
                {{ciSetVariableLocal, {"LISTA", "LISTA+\", \""}, {}}, {ciSetVariableLocal, {"LISTA", "LISTA+1"}, {}}});
    });
    caso("a number joined on purpose", "", [](ZCMapCaja* caja) {
        Proceso(caja, "JUNTA_BIEN", {{ciSetVariableLocal, {"N", "5"}, {}}, {ciMensaje, {"\"\"+N+1", "0"}, {}}});
    });
    caso("an action without an object", "ACCION_VACIA Objeto 1: Sin objeto",
         [](ZCMapCaja* caja) { Nuevo(caja, moAction, "ACCION_VACIA", "Nada"); });
    // The fault shows where a menu uses the action, so the row needs both: an action with an empty
    // name, and a launcher in a menu that calls it.
    caso("an entry of a menu without a name", "SIN_NOMBRE no se ve en el menú", [](ZCMapCaja* caja) {
        Accion(caja, "SIN_NOMBRE", "", "CLIENTE", {Total(caja, moFormulario, "CLIENTE")});
        Lanzador(Nuevo(caja, moMenu, "CON_HUECO", "Menú"), "SIN_NOMBRE");
    });
    caso("a search without components", "No encuentra ninguna ficha",
         [](ZCMapCaja* caja) { Nuevo(caja, moBusqueda, "NADA", "Nada", Busca(caja, moTabla, "CLIENTES")); });
    const auto palabras = [](const char* id, const char* limite) {
        // Makes a search by the index PALABRAS with limite as the first limit. There is no form in
        // which somebody could type words, so an empty limit leaves nothing to look for.
        return [=](ZCMapCaja* caja) {
            ZCMapObjeto* componente = Nuevo(Nuevo(caja, moBusqueda, id, id, Busca(caja, moTabla, "CLIENTES")),
                                            moComponenteBusqueda, "UNO", "Uno");
            SetIndiceComponenteBusqueda(componente, Id("PALABRAS"));
            SetFormulasLimiteInicialComponenteBusqueda(componente, {Formula(limite)});
        };
    };
    caso("a search for words that nobody writes", "Un índice de palabras no encuentra nada",
         palabras("SIN_PALABRAS", ""));
    caso("a search for words of a formula", "", palabras("CON_PALABRAS", "\"Bar\""));
    // The action passes the result of one object to the next, and a process without lines has none
    // to pass to the list.
    caso("a process that hands nothing on", "NO_ENTREGA no entrega nada al objeto siguiente", [](ZCMapCaja* caja) {
        Accion(caja, "ABRE_NADA", "Nada", "CLIENTE",
               {Total(Proceso(caja, "NO_ENTREGA", {})), Total(caja, moRejilla, "CLIENTES")});
    });
    // Declaring the destination is not enough. The process says that it gives a list of CLIENTES,
    // yet no line of it puts anything in that list.
    caso("a process whose lines add nothing", "le falta una línea «Añadir lista a la salida»", [](ZCMapCaja* caja) {
        ZCMapObjeto* proceso = Proceso(caja, "VACIO", {});
        SetTablaDestinoProceso(proceso, Ref(caja, moTabla, "CLIENTES"));
        SetTipoDestinoProceso(proceso, odLista);
        Accion(caja, "ABRE_VACIO", "Nada", "CLIENTE", {Total(proceso), Total(caja, moRejilla, "CLIENTES")});
    });
    // The search finds articles, as the row BUSCA_Y_ABRE shows by opening the list ARTICULOS
    // behind it. A list of CLIENTES cannot work with them.
    caso("a list of something else", "CLIENTES no hace nada: no trabaja con lo que le entrega", [](ZCMapCaja* caja) {
        Accion(caja, "ABRE_OTRA", "Nada", "CLIENTE",
               {Total(caja, moBusqueda, "POR_REPONER"), Total(caja, moRejilla, "CLIENTES")});
    });
    const auto importa = [](const char* id, const std::vector<Paso>& antes, const std::vector<Paso>& dentro,
                            const std::vector<Paso>& detras = {}) {
        // Builds a process around a record in memory: antes runs while the record is being made,
        // dentro in the block of the line that stores it, and detras after both. When a field is
        // changed, before or after storing, is what these rows are about.
        return [=](ZCMapCaja* caja) {
            std::vector<Paso> pasos{{ciCrearNuevaFichaMemoria, {"ficha", "CLIENTES"}, antes},
                                    {ciAltaFicha, {"ficha"}, dentro}};
            pasos.insert(pasos.end(), detras.begin(), detras.end());
            Proceso(caja, id, pasos);
        };
    };
    // The standard change, used by many of the following rows: it sets NAME. The closures take a
    // copy of it.
    const Paso pone{ciModificarCampo, {"NAME", "\"Uno\""}, {}};
    // Both changes come after the record has been stored, one of them within a condition, so they
    // reach just the copy in memory.
    caso("a field that is changed too late", "ya ha guardado la ficha",
         importa("TARDE", {}, {{ciSetVariableLocal, {"N", "#ID"}, {}}, {ciIf, {"1"}, {pone}}, pone}));
    caso("a field that is changed in time", "", importa("A_TIEMPO", {pone}, {{ciSetVariableLocal, {"N", "#ID"}, {}}}));
    // The change again comes after storing, but the next line reads NAME. The changed value is
    // used, so the change has an effect.
    caso("a changed field that is read", "",
         importa("LEIDO", {pone}, {pone, {ciSetVariableLocal, {"N", "#NAME"}, {}}}));
    // A second «Alta de ficha» stands behind the late change, which is stored with it.
    caso("a record that is stored twice", "", importa("DOS", {pone}, {pone}, {{ciAltaFicha, {"ficha"}, {}}}));
    caso("a stored record that is changed again", "ya ha guardado la ficha",
         importa("DESPUES", {pone}, {}, {{ciProcesarFichaMemoria, {"ficha"}, {pone}}}));
    // The record is made in one handler and taken over by another one, under the shared name f.
    // Looking at HACE alone, it would seem that nobody stores or uses it.
    caso("a record that another handler takes", "", [pone](ZCMapCaja* caja) {
        Formulario formulario(caja, "REPARTE", "Reparte", "CLIENTES", "CLIENTE", 400, 200);
        formulario.Vista("LISTA", {0, 40, 300, 150},
                         {Total(caja, moProceso, "TODOS_LOS_CLIENTES"), Total(caja, moRejilla, "CLIENTES")});
        formulario.Manejador("HACE", "Hace", {0, 0, 90, 28}, {{ciCrearNuevaFichaMemoria, {"f", "CLIENTES"}, {pone}}},
                             "1");
        formulario.Manejador("TOMA", "Toma", {99, 0, 90, 28}, {{ciInterfazPVCAddFichaMultisel, {"LISTA", "f"}, {}}},
                             "1");
    });
    // Makes a process on records of CLIENTES, with a record or a list as its origin. The origin
    // decides in the following rows what becomes of a change: a record given by an action is a
    // copy.
    const auto deClientes = [](ZCMapCaja* caja, const char* id, EMIOrigenDeDatos origen,
                               const std::vector<Paso>& pasos) {
        ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, id, Busca(caja, moTabla, "CLIENTES"));
        SetTipoOrigenProceso(proceso, origen);
        PonPasos(proceso, pasos);
        return proceso;
    };
    // What an action or a card gives to a process is a copy.
    const auto orden = [deClientes](const char* id, EMIOrigenDeDatos origen, const std::vector<Paso>& pasos) {
        // Runs the process from an action. accion is a named local because constData() points into
        // it, and it has to live until the call is over.
        return [=](ZCMapCaja* caja) {
            const QByteArray accion = QByteArray("ORDEN_") + id;
            Accion(caja, accion.constData(), "Orden", "CLIENTE", {Total(deClientes(caja, id, origen, pasos))});
        };
    };
    // Asks with the form CLIENTE, in which people can write. For the report that is a change of
    // the record, just like pone.
    const Paso pide{ciPedirFormulario, {"CLIENTE", "OK"}, {}};
    // The action gives MARCA a copy of the record, and the process neither stores it nor hands it
    // on. The message names the place in the action and the way out, «Lista» as the origin.
    caso("a record that an action changes",
         "Objeto 1: MARCA cambia una copia de la ficha, que nadie guarda. Para las "
         "listas, ponga «Lista» en su «Origen»",
         orden("MARCA", odFicha, {pone, {ciMensaje, {"\"Hecho\"", "0"}, {}}}));
    // With a list as its origin the process changes the chosen record through a line that stores
    // it, so the same pone has an effect.
    caso("the chosen record", "", orden("MARCA_ELEGIDA", odLista, {{ciModificarFichaSeleccionada, {}, {pone}}}));
    caso("a link that an action gives", "ENLAZA cambia una copia", [](ZCMapCaja* caja) {
        ZCMapObjeto* proceso = Nuevo(caja, moProceso, "ENLAZA", "Enlaza", Busca(caja, moTabla, "FACTURAS"));
        SetTipoOrigenProceso(proceso, odFicha);
        PonPasos(proceso, {{ciAltaFichaMaestroFormulario, {"CLIENTE", "CLIENTE"}, {}}});
        Accion(caja, "ORDEN_ENLAZA", "Enlaza", "CLIENTE", {Total(proceso)});
    });
    caso("a form that an action asks for", "PIDE cambia una copia", orden("PIDE", odFicha, {pide}));
    // Asking with a form is a change just where people can write in it. In ENSENA the field is
    // read-only, so PIDE's error does not apply.
    caso("a form that shows", "", [=](ZCMapCaja* caja) {
        Formulario formulario(caja, "ENSENA", "Enseña", "CLIENTES", "CLIENTE", 400, 200);
        formulario.SoloLectura("#NAME");
        orden("MUESTRA", odFicha, {{ciPedirFormulario, {"ENSENA", "OK"}, {}}})(caja);
    });
    // The change is one call further down. The message has to name LLAMA_MARCA, the process in the
    // action, and not MARCA_OTRA, which may serve others well.
    caso("a record that an action changes by another process", "LLAMA_MARCA cambia una copia", [=](ZCMapCaja* caja) {
        deClientes(caja, "MARCA_OTRA", odFicha, {pone});
        orden("LLAMA_MARCA", odFicha, {{ciEjecutarProceso, {"MARCA_OTRA", "0"}, {}}})(caja);
    });
    // The button belongs to a form on the same record, which stores its record itself. What the
    // process changes there is kept.
    caso("a process of a form", "", [=](ZCMapCaja* caja) {
        Formulario formulario(caja, "CON_BOTON", "Botón", "CLIENTES", "CLIENTE", 400, 200);
        formulario.Boton("MARCA", "Marca", QRect(10, 10, 90, 24), cmdEjecutarProceso,
                         Total(deClientes(caja, "MARCA_FORM", odFicha, {pone})));
    });
    // The same MARCA_FORM that is right behind the button is now in an action too. Changing its
    // origin would spoil the button, so the advice is a second process that runs it. The row needs
    // the form and process of the one before.
    caso("a process of a form in a list, too", "ponga aquí otro proceso, con «Lista» en su «Origen», que ejecute este",
         [=](ZCMapCaja* caja) {
             Accion(caja, "ORDEN_FORM", "Orden", "CLIENTE", {Total(caja, moProceso, "MARCA_FORM")});
         });
    // PREPARA hands the changed copy on, and the form CLIENTE behind it in the action takes it
    // over.
    caso("a changed record for a form", "", [=](ZCMapCaja* caja) {
        ZCMapObjeto* proceso = deClientes(caja, "PREPARA", odFicha, {pone, {ciAddFichaSalida, {}, {}}});
        SetTablaDestinoProceso(proceso, Ref(caja, moTabla, "CLIENTES"));
        SetTipoDestinoProceso(proceso, odFicha);
        Accion(caja, "PREPARAR", "Prepara", "CLIENTE", {Total(proceso), Total(caja, moFormulario, "CLIENTE")});
    });
    // Needs PREPARA from the row before. The process still hands the record on, but nothing
    // follows in this action, so the change is lost.
    caso("a changed record for nobody", "PREPARA cambia una copia", [=](ZCMapCaja* caja) {
        Accion(caja, "PREPARAR_NADA", "Prepara", "CLIENTE", {Total(caja, moProceso, "PREPARA")});
    });
    const Paso ordena{ciOrdenarLista, {"#NAME"}, {}};
    caso("a list that an action sorts", "ORDENA cambia una copia de la lista", orden("ORDENA", odLista, {ordena}));
    // The sorted copy is handed on and the list behind the process shows it. In the row before the
    // same sorting ended with the process.
    caso("a sorted list that opens", "", [=](ZCMapCaja* caja) {
        ZCMapObjeto* proceso = deClientes(caja, "ORDENA_BIEN", odLista, {ordena, {ciAddListaSalida, {}, {}}});
        SetTablaDestinoProceso(proceso, Ref(caja, moTabla, "CLIENTES"));
        SetTipoDestinoProceso(proceso, odLista);
        Accion(caja, "ORDENAR", "Ordena", "CLIENTE", {Total(proceso), Total(caja, moRejilla, "CLIENTES")});
    });
    // Makes a set of cards that runs a process. A null proceso leaves that property empty, which
    // is the case of the first row.
    const auto tarjetas = [=](const char* id, const char* proceso) {
        return [=](ZCMapCaja* caja) {
            ZCMapObjeto* casillero = Nuevo(caja, moCasillero, id, "Tarjetas", Busca(caja, moTabla, "CLIENTES"));
            SetComandoCasillero(casillero, casEjecutarProceso);
            if (proceso)
                SetProcesoCasillero(casillero, deClientes(caja, proceso, odFicha, {pone})->GetFullID());
        };
    };
    caso("a card without its process", "Proceso: Sin objeto", tarjetas("SIN_PROCESO", nullptr));
    caso("a record that a card changes", "MARCA_TARJETA cambia una copia de la ficha, que nadie guarda. Meta",
         tarjetas("CAMBIA", "MARCA_TARJETA"));
    // Blocks that only read
    const auto lee = [=](const char* id, EMIOrigenDeDatos origen, const Paso& bloque) {
        // Makes a process of one block over CLIENTES. The rows built with it differ in the command
        // of the block, which decides whether a change of the record is stored, deleted with it or
        // just forgotten.
        return [=](ZCMapCaja* caja) { deClientes(caja, id, origen, {bloque}); };
    };
    const Paso fin{ciFinalizarProceso, {}, {}}, deshace{ciDeshacerTransaccion, {}, {}};
    // Puts the steps in a walk that reads and writes, which stores each record when its turn ends.
    // What cuts that turn short is therefore of interest.
    const auto recorre = [=](const char* id, const std::vector<Paso>& bloque) {
        return lee(id, odLista, {ciRecorrerListaLecturaEscritura, {}, bloque});
    };
    // The change and the end stand together, so where the change is made the process is over
    // before the walk stores it.
    caso("a change before the end of the process", "«Finalizar proceso» acaba antes de que «Recorrer lista",
         recorre("ACABA_SIN_GUARDAR", {{ciIf, {"#ID=3"}, {pone, fin}}}));
    // Here the change is made for each record, and the end applies to just one of them. Dropping a
    // change when something is wrong is a usable way out.
    caso("a change that is dropped where something is wrong", "",
         recorre("ACABA_SI", {pone, {ciIf, {"#ID=3"}, {fin}}}));
    // Undoing takes back what has been done so far, but the walk goes on and stores what comes
    // after it. For the record with ID 3 the earlier ones are undone and the later ones kept.
    caso("a walk that goes on after it has undone", "sigue después con las demás fichas, y lo suyo se guarda",
         recorre("DESHACE_Y_SIGUE", {pone, {ciIf, {"#ID=3"}, {deshace}}}));
    caso("a walk that ends after it has undone", "",
         recorre("DESHACE_Y_ACABA", {pone, {ciIf, {"#ID=3"}, {deshace, fin}}}));
    // After undoing, HECHO is set to 1, and the condition HECHO=0 keeps the remaining records from
    // being changed. The variable is declared with a numeric type on the process that deClientes()
    // returns.
    caso("a walk that leaves the others alone after it has undone", "", [=](ZCMapCaja* caja) {
        const Paso anota{ciSetVariableLocal, {"HECHO", "1"}, {}};
        PonVariable(deClientes(caja, "DESHACE_Y_ANOTA", odLista,
                               {{ciRecorrerListaLecturaEscritura,
                                 {},
                                 {{ciIf, {"HECHO=0"}, {pone, {ciIf, {"#ID=3"}, {deshace, anota}}}}}}}),
                    "HECHO", tvNumerico);
    });
    // In the next rows the block gives the record for reading, and pone changes what nobody
    // stores. Each message names the command that stores it in that place: the chosen record, the
    // master or a record of the list.
    caso("the chosen record, which is only read", "Ponga en su lugar «Modificar ficha seleccionada»",
         lee("LEE_ELEGIDA", odLista, {ciLeerFichaSeleccionada, {}, {pone}}));
    caso("a master that is only read", "Ponga en su lugar «Modificar ficha de maestro»",
         lee("LEE_MAESTRO", odFicha, {ciLeerFichaMaestro, {"FORMA_PAGO"}, {pone}}));
    caso("a list that is only read", "«Modificar ficha seleccionada» para cambiar la ficha elegida",
         lee("LEE_LISTA", odLista, {ciRecorrerListaSoloLectura, {}, {pone}}));
    // The record is deleted at the end of its turn, and the change with it. The advice is a walk
    // that writes instead of deleting.
    caso("a list that is deleted",
         "el cambio se va con ella. Para guardarla cambiada, ponga en su lugar «Recorrer lista "
         "lectura/escritura»",
         lee("ELIMINA_LISTA", odLista, {ciRecorrerListaEliminandoFichas, {}, {pone}}));
    caso("the chosen record, which is deleted", "ponga en su lugar «Modificar ficha seleccionada»",
         lee("ELIMINA_ELEGIDA", odLista, {ciEliminarFichaSeleccionada, {}, {pone}}));
    // The form lets people look at the record before it goes, and OK=0 ends the process. Here pide
    // asks for consent and does not count as a lost change.
    caso("a deleted record that a form shows first", "",
         lee("CONFIRMA", odLista,
             {ciEliminarFichaSeleccionada, {}, {pide, {ciIf, {"OK=0"}, {{ciFinalizarProceso, {}, {}}}}}}));
    // With pone before the form the record is changed first and then deleted. The question behind
    // it does not excuse that.
    caso("a deleted record that is changed before a form shows it", "ponga en su lugar «Modificar ficha seleccionada»",
         lee("CONFIRMA_MAL", odLista, {ciEliminarFichaSeleccionada, {}, {pone, pide}}));
    // The changed record goes into a basket before it is deleted, so the change is used.
    caso("a deleted record that is handed on", "",
         lee("GUARDA_ANTES", odLista, {ciRecorrerListaEliminandoFichas, {}, {pone, {ciCestaAddFicha, {"CESTA"}, {}}}}));
    // A change right before deletion can matter to the rules of the table, which find the record
    // with its new ESTADO. Here it is therefore left alone.
    caso("a deleted record that a rule reads", "", [](ZCMapCaja* caja) {
        ZCMapObjeto* proceso = Nuevo(caja, moProceso, "ANULA", "Anula", Busca(caja, moTabla, "FACTURAS"));
        SetTipoOrigenProceso(proceso, odLista);
        PonPasos(proceso, {{ciRecorrerListaEliminandoFichas, {}, {{ciModificarCampo, {"ESTADO", "\"P\""}, {}}}}});
    });
    caso("a changed record that is handed on", "",
         lee("USA_ELEGIDA", odLista, {ciLeerFichaSeleccionada, {}, {pone, {ciCestaAddFicha, {"CESTA"}, {}}}}));
    // NAME is read by a script within the message, through its name in a string. Searching the
    // lines for #NAME would not find it.
    caso("a changed record that a script reads", "",
         lee("LEE_SCRIPT", odLista,
             {ciLeerFichaSeleccionada,
              {},
              {pone, {ciMensaje, {"/*JAVASCRIPT*/theRegister.fieldToString(\"NAME\")", "0"}, {}}}}));
    // The record is made and changed in memory, but no line stores it. The message gives the
    // missing line together with the name nueva, which has to be the same in both.
    caso("a record that nobody adds", "Añada detrás «Alta de ficha» con el mismo nombre, nueva",
         lee("SIN_ALTA", odNinguno, {ciCrearNuevaFichaMemoria, {"nueva", "CLIENTES"}, {pone}}));
    caso("a copy that nobody adds", "Añada detrás «Alta de ficha» con el mismo nombre, otra",
         lee("COPIA", odFicha, {ciCrearCopiaFichaMemoria, {"otra"}, {}}));
    // An invoice is copied with its lines, which add up in it.
    const auto copiaFactura = [](const char* id, const Paso& otra, const std::vector<Paso>& enLaCopia) {
        // Copies an invoice and then its lines. The lines add up in the invoice to which they are
        // added: if the copy starts with a BASE of 100 from the old one, and lines for 100 follow,
        // it ends with 200. enLaCopia is what is done with the copy before it is stored.
        return [=](ZCMapCaja* caja) {
            ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, id, Busca(caja, moTabla, "FACTURAS"));
            SetTipoOrigenProceso(proceso, odFicha);
            std::vector<Paso> pasos{otra};
            // The first step may also be a pipe. That makes the record by itself, so there is none
            // called otra in memory to work on or to store.
            if (otra.comando == ciCrearCopiaFichaMemoria)
                pasos.insert(pasos.end(), {{ciProcesarFichaMemoria, {"otra"}, enLaCopia}, {ciAltaFicha, {"otra"}, {}}});
            // Loads the lines of the original, not of the copy, and adds a copy of each.
            pasos.push_back({ciCargarHistorico,
                             {"LINEAS_ID"},
                             {{ciRecorrerListaSoloLectura,
                               {},
                               {{ciCrearCopiaFichaMemoria, {"linea"}, {}}, {ciAltaFicha, {"linea"}, {}}}}}});
            PonPasos(proceso, pasos);
        };
    };
    // Changes the copy, but not its sums, so it cannot clear the error of COPIA_SUMA.
    const Paso enBorrador{ciModificarCampo, {"ESTADO", "\"P\""}, {}};
    caso("a copy with the stock of the other one", "La copia empieza en ", [](ZCMapCaja* caja) {
        ZCMapObjeto* proceso = Nuevo(caja, moProceso, "OTRO_IGUAL", "Otro igual", Busca(caja, moTabla, "ARTICULOS"));
        SetTipoOrigenProceso(proceso, odFicha);
        PonPasos(proceso, {{ciCrearCopiaFichaMemoria, {"otra"}, {}}, {ciAltaFicha, {"otra"}, {}}});
    });
    // Both totals have to be named, with the tables from which they are fed: BASE from the lines
    // and COBRADO from the payments.
    caso("a copy with the sum of its lines",
         "La copia empieza en BASE, COBRADO con lo que suma la otra ficha (Líneas de factura, Cobros)",
         copiaFactura("COPIA_SUMA", {ciCrearCopiaFichaMemoria, {"otra"}, {}}, {enBorrador}));
    // BASE and COBRADO begin at 0, and the added lines then bring BASE to the right sum.
    caso("a copy without the sum of its lines", "",
         copiaFactura("COPIA_BIEN", {ciCrearCopiaFichaMemoria, {"otra"}, {}},
                      {{ciModificarCampo, {"BASE", "0"}, {}}, {ciModificarCampo, {"COBRADO", "0"}, {}}}));
    // The copy is handed to another process before it is stored. That process may empty the sums,
    // so there is no certain error. It calls COPIA_BIEN, which the row before has made.
    caso("a copy whose sums a process may empty", "",
         copiaFactura("COPIA_VACIA", {ciCrearCopiaFichaMemoria, {"otra"}, {}},
                      {{ciEjecutarProceso, {"COPIA_BIEN", "0"}, {}}}));
    // A pipe takes over just the fields that it names. Of the two totals BASE alone is among them,
    // and so it alone is reported.
    caso("a pipe with the sum of the lines", "La ficha nueva empieza en BASE con lo que suma la otra",
         [=](ZCMapCaja* caja) {
             const ZCMapObjeto* facturas = Busca(caja, moTabla, "FACTURAS");
             ZCMapObjeto* tubo = Nuevo(caja, moTuboFicha, "CON_SUMA", "Con suma", facturas);
             SetTablaDestinoTuboFicha(tubo, facturas->GetFullID());
             SetFormulasResolucionCamposEnDestinoTuboFicha(
                 tubo, {{Id("CLIENTE"), Formula("#CLIENTE")}, {Id("BASE"), Formula("#BASE")}});
             copiaFactura("TUBO_SUMA", {ciTuboFicha, {"CON_SUMA"}, {}}, {})(caja);
         });
    // A field of capitals and digits.
    const auto numera = [this](const char* id, const char* formula) {
        // Makes a table whose field NUMERO has the type tcAlfa40, and puts formula in it as the
        // initial content. What matters is which signs can reach the field.
        return [=](ZCMapCaja*) {
            Tabla tabla(m_solucion.datos, id, id, id);
            tabla.Codigo("Número", gclSiguiente, 4);
            tabla.Texto("NUMERO", "Número de factura", 12, tcAlfa40).Inicial(formula);
            tabla.Indice("ID", "Número", tiClaveUnica, {"ID"});
        };
    };
    // The slash is part of the text that would be stored, so the field would lose it.
    caso("a sign that the field does not know", "NUMERO no guarda «/»", numera("BARRA", "\"A\"+year(today())+\"/27\""));
    // The slash occurs in three places, but in none does it reach the result: replace() takes it
    // out of "1/2" and leaves 12, and "a/b" is just compared.
    caso("signs that the field knows, and one that is looked for", "",
         numera("GUION", "\"A\"+replace(\"1/2\",\"/\",\"\")+if(\"a/b\"=\"a\",\"b\",\"c\")"));
    // The search of customers reads their name and town.
    const auto preguntaPor = [](const char* id, const char* campo, bool lee) {
        // Makes a search by the index NAME, with a form that shows the field campo. lee chooses
        // whether the component reads the beginning of the key from the form or takes the whole
        // table, in which case nothing typed matters.
        return [=](ZCMapCaja* caja) {
            const ZCMapObjeto* clientes = Busca(caja, moTabla, "CLIENTES");
            Formulario formulario(caja, id, id, "CLIENTES", "CLIENTE", 400, 200);
            formulario.Columna(8, 8, 100, 200);
            formulario.Campo(campo);
            ZCMapObjeto* busqueda = Nuevo(caja, moBusqueda, id, id, clientes);
            SetFormularioBusqueda(busqueda, formulario.Objeto()->GetFullID());
            ZCMapObjeto* componente = Nuevo(busqueda, moComponenteBusqueda, "UNO", "Uno");
            SetIndiceComponenteBusqueda(componente, Id("NAME"));
            SetModoComponenteBusqueda(componente, lee ? busParteIzquierda : busTodoElFichero);
        };
    };
    caso("a field in a search form that nothing reads", "Lo que se escriba en TELEFONO no busca nada",
         preguntaPor("POR_TELEFONO", "#TELEFONO", true));
    caso("a field in a search form of the whole table", "Lo que se escriba en NAME no busca nada",
         preguntaPor("POR_NADA", "#NAME", false));
    caso("a field in a search form that its index reads", "", preguntaPor("POR_NOMBRE_BIEN", "#NAME", true));
    // TELEFONO is not in the index NAME, but the limit is a calculated field that reads it. The
    // report has to look into the formula of DONDE_LLAMAR to see that the field in the form has a
    // use.
    caso("a field in a search form of which its index is computed", "", [this, preguntaPor](ZCMapCaja* caja) {
        auto* clientes = const_cast<ZCMapObjeto*>(Busca(m_solucion.datos, moTabla, "CLIENTES"));
        ZCMapObjeto* campo = Nuevo(clientes, moCampo, "DONDE_LLAMAR", "Dónde llamar");
        SetTipoCampo(campo, tcFormulaAlfabetica);
        SetFormulaCampo(campo, Formula("#TELEFONO+#NAME"));
        preguntaPor("POR_CALCULADO", "#TELEFONO", true)(caja);
        // The component exists just after preguntaPor() has run, so its limit can be set no sooner
        // than here.
        ZCMapObjeto* componente = GetSubObjetos(Busca(caja, moBusqueda, "POR_CALCULADO"), moComponenteBusqueda).first();
        SetFormulasLimiteInicialComponenteBusqueda(componente, {Formula("#DONDE_LLAMAR")});
    });
    const auto zona = [](const char* id, int ancho) {
        // The layout goes from x = 16 for 300 pixels and ends at 316. The control begins at 17:
        // 300 wide it ends at 317, one pixel outside, and 299 wide it ends at 316, just inside.
        return [=](ZCMapCaja* caja) {
            Formulario formulario(caja, id, id, "CLIENTES", "CLIENTE", 400, 200);
            formulario.Crece();
            formulario.Zona("FILA", tlHorizontal, {16, 16, 300, 30});
            formulario.Nombre("#NAME", {17, 16, ancho, 30});
        };
    };
    caso("a control that sticks out of its layout by a pixel", "Sobresale de FILA", zona("SOBRESALE", 300));
    caso("a control inside its layout", "", zona("CABE", 299));
    caso("rows that share a line of pixels", "", [](ZCMapCaja* caja) {
        Formulario formulario(caja, "SE_TOCAN", "SE_TOCAN", "CLIENTES", "CLIENTE", 400, 200);
        formulario.Crece();
        // The first row covers the pixels 16 to 45 and the second begins at 45. They share one
        // line of pixels, and that is let pass.
        for (const int y : {16, 45}) {
            formulario.Zona(y == 16 ? "FILA" : "OTRA", tlHorizontal, {16, y, 300, 30});
            formulario.Nombre("#NAME", {17, y, 200, 30});
        }
    });
    const auto escucha = [](const char* id, EMISignalEventoConnect otra) {
        // The empty first argument of Al() stands for the form itself. Two handlers of the same
        // signal on the same object make the second one pointless; with another signal both have
        // their use.
        return [=](ZCMapCaja* caja) {
            Formulario formulario(caja, id, id, "CLIENTES", "CLIENTE", 400, 200);
            const Paso di{ciMensaje, {"1", "0"}, {}};
            formulario.Al("", sgPostInicializado, "UNO", "Uno", {di});
            formulario.Al("", otra, "DOS", "Dos", {di});
        };
    };
    caso("a second handler of the same event", "UNO ya atiende lo mismo", escucha("DOS_VECES", sgPostInicializado));
    caso("handlers of two events", "", escucha("DOS_COSAS", sgOnShow));
    // modo is the way in which the file is opened. With "1" an older, longer file keeps its end
    // behind the new lines; with "2" it is written anew.
    const auto graba = [](const char* id, const char* modo) {
        return [=](ZCMapCaja* caja) {
            Proceso(caja, id,
                    {{ciFicheroAbrir,
                      {"lista", "\"lista.txt\"", modo, "OK", "UTF-8"},
                      {{ciFicheroGrabarLinea, {"lista", "\"1\"", "OK"}, {}}}}});
        };
    };
    caso("a file that keeps its old end", "su final queda detrás de lo nuevo", graba("LISTA_MAL", "1"));
    caso("a file that is written anew", "", graba("LISTA_BIEN", "2"));
    // The mode is the one that fails in LISTA_MAL, but the process deletes the file. No old end is
    // left for the next run.
    caso("a file that is deleted once it is sent", "", [graba](ZCMapCaja* caja) {
        graba("LISTA_BORRADA", "1")(caja);
        auto* proceso = const_cast<ZCMapObjeto*>(Busca(caja, moProceso, "LISTA_BORRADA"));
        PonPasos(proceso, {{ciEliminarFichero, {"\"lista.txt\""}, {}}});
    });
    const auto mueve = [](const char* id, const char* bien, const char* a = "\"vistos/\"+FICHERO") {
        // Walks through a directory and moves each file. bien names the variable that gets the
        // outcome; empty means that nobody learns of a failure. AHORA holds the time to the
        // second, for the row that needs a new name.
        return [=](ZCMapCaja* caja) {
            Proceso(caja, id,
                    {{ciRecorrerDirectorio,
                      {"\"pedidos\"", "\"*.txt\"", "0", "FICHERO", "", ""},
                      {{ciSetVariableLocal, {"AHORA", "formatDate(now(),\"yyyyMMddhhmmss\")"}, {}},
                       {ciRenombrarFichero, {"FICHERO", a, bien}, {}}}}});
        };
    };
    // If a file of that name is already in vistos, this one stays in pedidos and is read again in
    // the next run, without anybody knowing.
    caso("a file that may stay where it is", "este se queda y se lee otra vez", mueve("MUEVE_MAL", ""));
    caso("a file of which somebody asks whether it has gone", "", mueve("MUEVE_BIEN", "OK"));
    // The outcome is not asked for here either, but the target begins with the time of the run, so
    // an earlier file of the same name is not in the way.
    caso("a file that goes to a name of its own", "", mueve("MUEVE_APARTE", "", "\"vistos/\"+AHORA+FICHERO"));
    caso("a code that the list does not have", "no tiene ningún ítem con el código \"Z\"", [](ZCMapCaja* caja) {
        ZCMapObjeto* proceso = Nuevo(caja, moProceso, "SIN_ITEM", "Sin ítem", Busca(caja, moTabla, "FACTURAS"));
        SetTipoOrigenProceso(proceso, odFicha);
        PonPasos(proceso, {{ciIf, {"#ESTADO=\"Z\""}, {{ciMensaje, {"1", "0"}, {}}}}});
    });
    // The call has the mode "1", unlike the "0" of calls that work on the record at hand. The
    // block does store its record, but MARCA_LEJOS runs elsewhere and gets a copy of it.
    caso("a process away from here", "Así MARCA_LEJOS cambia una copia de la ficha", [=](ZCMapCaja* caja) {
        deClientes(caja, "MARCA_LEJOS", odFicha, {pone});
        Accion(
            caja, "ORDEN_LEJOS", "Lejos", "CLIENTE",
            {Total(deClientes(caja, "LLAMA_LEJOS", odLista,
                              {{ciModificarFichaSeleccionada, {}, {{ciEjecutarProceso, {"MARCA_LEJOS", "1"}, {}}}}}))});
    });
    // A process runs a pipe, and a second one calls it for each invoice. modo is how it is called:
    // with "2" the message speaks of the server, which lacks the command, and with "0" the pipe
    // runs where the caller is.
    const auto repite = [](const char* id, const char* llama, const char* modo) {
        return [=](ZCMapCaja* caja) {
            ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, id, Busca(caja, moTabla, "FACTURAS"));
            SetTipoOrigenProceso(proceso, odFicha);
            PonPasos(proceso, {{ciTuboFicha, {"OTRA_FACTURA"}, {}}});
            Proceso(caja, llama,
                    {{ciCargarLista,
                      {"FACTURAS", "ID"},
                      {{ciRecorrerListaSoloLectura, {}, {{ciEjecutarProceso, {id, modo}, {}}}}}}});
        };
    };
    caso("a pipe that only clients have", "el servidor, que no tiene este comando", repite("ALLI", "LLAMA_ALLI", "2"));
    caso("a pipe where it runs", "", repite("AQUI", "LLAMA_AQUI", "0"));
    // The call of the pipe itself has the mode "0", as in the sound row. It is ENCARGA that sends
    // the caller to the server with "2", so the place has to be followed through the whole chain
    // of calls.
    caso("a pipe behind another process", "el servidor, que no tiene este comando", [repite](ZCMapCaja* caja) {
        repite("DETRAS", "LLAMA_DETRAS", "0")(caja);
        Proceso(caja, "ENCARGA", {{ciEjecutarProceso, {"LLAMA_DETRAS", "2"}, {}}});
    });
    caso("a form that inserts itself elsewhere", "Una inserción no muestra nada",
         [](ZCMapCaja* caja) { caja->GetObjeto(moFormulario, Id("CLIENTE"))->NewObjeto(moInsertarEn); });
    caso("a picture on paper without its field", "Campo objeto dibujo", [](ZCMapCaja* caja) {
        ZCMapObjeto* informe = NuevoInforme(caja, "SIN_FOTO", "Sin foto", "ARTICULOS");
        Seccion(informe, secDetalle, 60).Foto("", {0, 0, 50, 50});
    });
    caso("a bar code on paper without its contents", "Contenido", [](ZCMapCaja* caja) {
        ZCMapObjeto* informe = NuevoInforme(caja, "SIN_BARRAS", "Sin barras", "ARTICULOS");
        Seccion(informe, secDetalle, 60).Codigo("", EMITipoBarCode(0), {0, 0, 50, 50});
    });
    caso("covers without their field", "Campo",
         [](ZCMapCaja* caja) { Nuevo(caja, moCoverFlow, "SIN_CAMPO", "Portadas", Busca(caja, moTabla, "ARTICULOS")); });
    // Pictures lie beside their record.
    const auto foto = [](const char* id, const Paso& pone) {
        // Makes a new article, in which pone sets FOTO. LA_FOTO has received #FOTO before, but a
        // variable does not carry the picture itself.
        return [=](ZCMapCaja* caja) {
            ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, id, Busca(caja, moTabla, "ARTICULOS"));
            SetTipoOrigenProceso(proceso, odFicha);
            PonPasos(proceso, {{ciSetVariableLocal, {"LA_FOTO", "#FOTO"}, {}},
                               {ciCrearNuevaFichaMemoria, {"otro", "ARTICULOS"}, {pone}},
                               {ciAltaFicha, {"otro"}, {}}});
        };
    };
    caso("a picture by a variable", "FOTO no recibe nada así",
         foto("DE_VARIABLE", {ciModificarCampo, {"FOTO", "LA_FOTO"}, {}}));
    // In a line the formula may choose between no picture and the field itself, since both can be
    // taken over directly.
    caso("a picture that may go", "", foto("SIN_FOTO", {ciModificarCampo, {"FOTO", "if(#NAME=\"\",\"\",#FOTO)"}, {}}));
    caso("a picture alone", "«Modificar campo solamente» no escribe en FOTO",
         foto("SOLO_FOTO", {ciModificarCampoOnly, {"FOTO", "\"\""}, {}}));
    // One loop for two rows: a pipe hands on a picture when its formula is just the field, and not
    // when an if() stands around it, although a line accepts that.
    for (const bool directa : {true, false})
        caso(directa ? "a picture through a pipe" : "a picture that a pipe computes",
             directa ? "" : "FOTO no recibe nada así", [directa](ZCMapCaja* caja) {
                 const ZCMapObjeto* lineas = Busca(caja, moTabla, "LINEAS");
                 ZCMapObjeto* tubo = Nuevo(caja, moTuboFicha, directa ? "FOTO_TAL" : "FOTO_SI", "Foto", lineas);
                 SetTablaDestinoTuboFicha(tubo, Ref(caja, moTabla, "ARTICULOS"));
                 SetFormulasResolucionCamposEnDestinoTuboFicha(
                     tubo, {{Id("FOTO"), Formula(directa ? "#ARTICULO.FOTO" : "if(#CANTIDAD>0,#ARTICULO.FOTO,\"\")")}});
             });
    // BASE is a sum that is fed by the lines, so a transfer from an old field gives it nothing.
    // FECHA is an ordinary field, and the same transfer works.
    for (const bool esTotal : {true, false})
        caso(esTotal ? "a total that is to begin with another field" : "a field that begins with another one",
             esTotal ? "Al instalar no recibe nada" : "", [this, esTotal](ZCMapCaja*) {
                 ZCMapObjeto* facturas = m_solucion.datos->GetObjeto(moTabla, Id("FACTURAS"));
                 ZCMapObjeto* traspaso = facturas->NewObjeto(moTraspasoCampo);
                 traspaso->SetDataPropiedad(TraspasoCampo_CampoNuevo, Id(esTotal ? "BASE" : "FECHA"));
                 traspaso->SetDataPropiedad(TraspasoCampo_CampoViejo, QStringLiteral("DIA"));
             });
    // The formula reads #DIA, which is no field of the new table. It is valid when the transfer
    // names that field as the old one, and the capitals need not agree: "Dia" covers #DIA. With an
    // empty name nobody knows DIA.
    for (const bool loNombra : {true, false})
        caso(loNombra ? "a formula over the field that goes" : "a formula over a field that never was",
             loNombra ? "" : "Campo inexistente DIA", [this, loNombra](ZCMapCaja*) {
                 ZCMapObjeto* traspaso =
                     m_solucion.datos->GetObjeto(moTabla, Id("FACTURAS"))->NewObjeto(moTraspasoCampo);
                 traspaso->SetDataPropiedad(TraspasoCampo_CampoNuevo, Id("FECHA"));
                 traspaso->SetDataPropiedad(TraspasoCampo_CampoViejo, QString(loNombra ? "Dia" : ""));
                 SetFormulaTraspasoCampo(traspaso, Formula("if(#DIA:isEmpty(),today(),#DIA)"));
             });
    // ESTADO now keeps codes, and elsewhere a comparison with "Emitida" is an error. In a transfer
    // the formula reads what was stored before, so the word is right.
    caso("a transfer that reads names where codes are from now on", "", [this](ZCMapCaja*) {
        ZCMapObjeto* traspaso = m_solucion.datos->GetObjeto(moTabla, Id("FACTURAS"))->NewObjeto(moTraspasoCampo);
        traspaso->SetDataPropiedad(TraspasoCampo_CampoNuevo, Id("ESTADO"));
        SetFormulaTraspasoCampo(traspaso, Formula("if(#ESTADO=\"Emitida\",\"E\",\"P\")"));
    });
    // The same process over a table in memory is called with "2" or with "0". On the server the
    // table of the user who asked is not at hand.
    for (const bool enServidor : {true, false})
        caso(enServidor ? "a table in memory on the server" : "a table in memory where it is",
             enServidor ? "está en la memoria de cada usuario" : "", [this, enServidor](ZCMapCaja* caja) {
                 const char* const id = enServidor ? "HOJA_ALLI" : "HOJA_AQUI";
                 Tabla hoja(m_solucion.datos, id, id, id);
                 hoja.Codigo("Número", gclSiguiente, 4);
                 hoja.Indice("ID", "Número", tiClaveUnica, {"ID"});
                 SetResidenciaTabla(hoja.Objeto(), rtMemoria);
                 Proceso(caja, id, {{ciCargarLista, {id, "ID"}, {{ciRecorrerListaEliminandoFichas, {}, {}}}}});
                 Proceso(caja, enServidor ? "PIDE_ALLI" : "PIDE_AQUI",
                         {{ciEjecutarProceso, {id, enServidor ? "2" : "0"}, {}}});
             });
    // Both processes are right by themselves. What is wrong is the mode "2", which sends a
    // question for the user to the server.
    caso("a question that nobody hears", "el servidor, que no tiene este comando", [](ZCMapCaja* caja) {
        Proceso(caja, "PREGUNTA", {{ciPedirDato, {"\"Precio\"", "PRECIO", "0"}, {}}});
        Proceso(caja, "ENCARGA_PREGUNTA", {{ciEjecutarProceso, {"PREGUNTA", "2"}, {}}});
    });
    // What nobody stores, unless it only shows.
    const auto muestra = [](const char* id, EMITipoControl tipo, const char* contenido, const char* solo = "") {
        // Puts a control in a form of FACTURAS whose content may belong to another record or be
        // calculated. With solo it is declared to be for show.
        return [=](ZCMapCaja* caja) {
            Formulario formulario(caja, id, id, "FACTURAS", "FACTURA", 400, 200);
            ZCMapObjeto* control = Nuevo(formulario.Objeto(), moControl, "ESTE", "Este");
            SetTipoControl(control, tipo);
            SetContenidoControl(control, Formula(contenido));
            (tipo == ctBotonDeCheck ? SetCondicionActivoControl : SetSoloLecturaControl)(control, Formula(solo));
        };
    };
    caso("a note of another record", "es de otra ficha", muestra("NOTA_MAL", ctCajaDeTexto, "#CLIENTE.NOTAS"));
    // Read-only turns the same control into a display, so nothing that people write can be lost.
    caso("a note that is shown", "", muestra("NOTA_BIEN", ctCajaDeTexto, "#CLIENTE.NOTAS", "1"));
    // TOTAL belongs to this record but is calculated, so what is typed there has no place to go.
    // The advice differs from the one for a field of another record.
    caso("a calculated total", "se calcula. Si solo se muestra, ponga 1 en «Sólo lectura»",
         muestra("TOTAL_MAL", ctEdicionNumerica, "#TOTAL"));
    caso("a check box of another record", "ponga 0 en «Condición de activo»",
         muestra("MARCA_MAL", ctBotonDeCheck, "#FORMA_PAGO.DIAS"));
    // For a check box the switch works the other way round: 0 in its condition of being active
    // makes it a display, where a text box takes 1 as read-only.
    caso("a check box that is shown", "", muestra("MARCA_BIEN", ctBotonDeCheck, "#FORMA_PAGO.DIAS", "0"));
    // FECHA keeps a day without an hour, so the hour typed in this editor would be dropped.
    caso("an hour for which the field has no room", "Cambie el editor",
         muestra("HORA_MAL", ctEdicionFechaHora, "#FECHA"));
    caso("an hour that is only shown", "", muestra("HORA_BIEN", ctEdicionFechaHora, "#FECHA", "1"));
    // Also a field of another record, but typing the name of a customer is a way to choose him, so
    // the control changes the link of the invoice.
    caso("a customer who is chosen", "", muestra("ELIGE", ctEdicionAlfabetica, "#CLIENTE.NAME"));
    const auto botones = [](const char* id, const char* conEvento, bool porDefecto) {
        // Makes two buttons that both accept. conEvento names the one that does something more, or
        // is null, and porDefecto says whether GUARDA is marked for the Return key.
        return [=](ZCMapCaja* caja) {
            Formulario formulario(caja, id, id, "FACTURAS", "FACTURA", 400, 200);
            ZCMapObjeto* guarda = formulario.Boton("GUARDA", "Guarda", {0, 0, 90, 28}, cmdAceptar);
            formulario.Boton("RETIRA", "Retira", {99, 0, 90, 28}, cmdAceptar);
            SetDefaultControl(guarda, porDefecto);
            if (conEvento)
                formulario.Al(conEvento, sgBotonPulsado, "HACE", "Hace", {{ciModificarCampo, {"PAGO", "\"\""}, {}}});
        };
    };
    // Both buttons accept, but RETIRA also empties PAGO, and nothing says which of them Return
    // presses. Once GUARDA is marked, or both do the same, there is no doubt.
    caso("a button that Return presses by chance", "Ponga «Botón por defecto»", botones("AL_AZAR", "RETIRA", false));
    caso("a plain button that Return presses", "", botones("SENCILLO", "GUARDA", false));
    caso("a button that Return is to press", "", botones("ELEGIDO", "RETIRA", true));
    caso("two buttons that do the same", "", botones("IGUALES", nullptr, false));
    const auto emite = [](const char* id, const Paso& paso) {
        return [=](ZCMapCaja* caja) {
            Formulario formulario(caja, id, id, "FACTURAS", "FACTURA", 400, 200);
            formulario.Manejador("EMITE", "Emite", {0, 0, 90, 28}, {paso}, "1", true);
        };
    };
    // The error that two rows share: one sets the field to the word of the item, the other
    // compares the field with it. The field keeps the code E.
    const char* const codigo = "Escriba \"E\" en lugar de \"Emitida\"";
    caso("a fixed list by its word", codigo, emite("PALABRA", {ciModificarCampo, {"ESTADO", "\"Emitida\""}, {}}));
    caso("a fixed list by its code", "", emite("CODIGO", {ciModificarCampo, {"ESTADO", "\"E\""}, {}}));
    const auto si = [emite](const char* id, const char* condicion) {
        return emite(id, {ciIf, {condicion}, {{ciModificarCampo, {"ESTADO", "\"P\""}, {}}}});
    };
    caso("a condition on a word of a fixed list", codigo, si("SI_PALABRA", "#TOTAL = 0 & #ESTADO = \"Emitida\""));
    // .NAME goes on from the code to the word of the item, so comparing with "Emitida" is right
    // there.
    caso("a condition on that word itself", "", si("SI_NOMBRE", "#ESTADO.NAME = \"Emitida\""));
    // What is needed is empty
    const char* const vale = "Sin fórmula, y así da 0. Si es lo que quiere, escriba 0, o";
    const auto linea = [deClientes](const char* id, const Paso& paso) {
        return [=](ZCMapCaja* caja) { deClientes(caja, id, odLista, {{ciModificarFichaSeleccionada, {}, {paso}}}); };
    };
    caso("a value that is missing", vale, linea("PONE_MAL", {ciModificarCampo, {"NAME", ""}, {}}));
    caso("a text that is emptied", "", linea("PONE_NADA", {ciModificarCampo, {"NAME", "\"\""}, {}}));
    const auto emitida = [](const char* id, const char* valor) {
        return [=](ZCMapCaja* caja) {
            Formulario formulario(caja, id, id, "FACTURAS", "FACTURA", 400, 200);
            formulario.Manejador("PONE", "Pone", {0, 0, 90, 28}, {{ciModificarCampo, {"VENCIMIENTO", valor}, {}}}, "1",
                                 true);
        };
    };
    // The value is just as empty as in PONE_MAL, but VENCIMIENTO is a date, and emptying a date is
    // a usual thing to do.
    caso("a date that is cleared", "", emitida("BORRA_DIA", ""));
    caso("a user who is not asked for", "", [](ZCMapCaja* caja) {
        Proceso(caja, "SIN_USUARIO",
                {{ciBDCrearManejador, {"base", "QSQLITE", "\"datos\""}, {}}, {ciBDConectar, {"base", "", ""}, {}}});
    });
    // Opens a file under the name abre, and writes a line to the file with the empty name. With an
    // empty abre both match; with "lista" the line finds no open file.
    const auto escribe = [](const char* id, const char* abre) {
        return [=](ZCMapCaja* caja) {
            Proceso(caja, id,
                    {{ciFicheroAbrir,
                      {abre, "\"lista.txt\"", "2", "OK", ""},
                      {{ciFicheroGrabarLinea, {"", "\"Uno\""}, {}}}}});
        };
    };
    caso("a line for no file", "Parámetro 1: Sin nombre", escribe("ESCRIBE_MAL", "lista"));
    caso("a file without a name", "", escribe("ESCRIBE_BIEN", ""));
    // The button knows which field to fill, CLIENTE, but no object in which to look for the
    // customer.
    caso("a button without its locator", "BUSCA Objeto: Sin objeto", [](ZCMapCaja* caja) {
        Formulario formulario(caja, "SIN_LOCALIZADOR", "Busca", "FACTURAS", "FACTURA", 400, 200);
        SetIDCampoComandoControl(formulario.Boton("BUSCA", "Busca", {0, 0, 90, 28}, cmdLocalizarMaestro),
                                 Id("CLIENTE"));
    });
    caso("a setting outside of any section", "", [](ZCMapCaja* caja) {
        Proceso(caja, "SIN_SECCION",
                {{ciSettingsSetString, {"\"Tienda\"", "", "\"ruta\"", "\"aquí\""}, {}},
                 {ciSettingsGetString, {"\"Tienda\"", "", "\"ruta\"", "RUTA"}, {}}});
    });
    const auto compleja = [](const char* id, bool conIndice) {
        return [=](ZCMapCaja* caja) {
            ZCMapObjeto* busqueda = Nuevo(caja, moBusqueda, id, id, Busca(caja, moTabla, "LINEAS"));
            ZCMapObjeto* componente = Nuevo(busqueda, moComponenteBusqueda, "UNO", "Uno");
            SetComplejidadIndiceComponenteBusqueda(componente, griComplejo);
            if (conIndice)
                SetIndiceComplejoComponenteBusqueda(componente, Ref(caja, moIndiceComplejo, "COMPRAS"));
        };
    };
    caso("a search by a complex index", "", compleja("CON_INDICE", true));
    caso("a search by no complex index", "UNO Índice complejo: Sin objeto", compleja("SIN_INDICE", false));
    // Makes a function that gives back BASE*2, and a process that calls it with 7. With BASE as
    // its parameter the result is 14; without it the 7 goes nowhere.
    const auto llama = [](const char* id, bool conParametro) {
        return [=](ZCMapCaja* caja) {
            ZCMapObjeto* funcion = Nuevo(caja, moFuncion, id, id);
            PonVariable(funcion, "BASE", tvNumerico);
            PonPasos(funcion, {{ciSetDatoRetornoProceso, {"BASE*2"}, {}}});
            if (conParametro)
                SetIdVariablesFuncion(funcion, {Id("BASE")});
            const QByteArray formula = QByteArray("fun:ribera.zca@") + id + "(7)";
            Proceso(caja, (QByteArray("LLAMA_") + id).constData(), {{ciMensaje, {formula.constData(), "0"}, {}}});
        };
    };
    caso("a function that takes its value", "", llama("DOBLE", true));
    caso("a function that drops its value", "Elija en las propiedades de la función, desde «Parámetro 1»",
         llama("DOBLE_MAL", false));
    // Nobody calls this function here. Its style alone, which lets it run remotely, is enough to
    // check its lines as lines on the server.
    caso("a search for other programs", "el servidor, que no tiene este comando", [](ZCMapCaja* caja) {
        ZCMapObjeto* funcion = Nuevo(caja, moFuncion, "DE_FUERA", "De fuera");
        funcion->SetEstilos(eoEjecutableEnRemoto);
        PonPasos(funcion, {{ciBusqueda, {"VENCIDAS"}, {}}});
    });
    // Links by which a master does not find who names it
    const auto enlaza = [this](const char* id, const char* maestra, const char* depende, bool conIndice) {
        // Adds to CLIENTES a link to a master, if wanted below another link, and if wanted with an
        // index that holds the whole field. These links stay in CLIENTES and serve as parents for
        // later rows.
        return [=](ZCMapCaja*) {
            auto* tabla = const_cast<ZCMapObjeto*>(Busca(m_solucion.datos, moTabla, "CLIENTES"));
            ZCMapObjeto* campo = tabla->NewObjeto(moCampo);
            campo->SetIdentificadorOnly(Id(id), true);
            SetTipoCampoPuntero(campo, cpMaestro);
            SetIDTablaEnlazada(campo, Ref(m_solucion.datos, moTabla, maestra));
            SetIDCampoPadre(campo, Id(depende));
            if (conIndice)
                CrearParteIndiceCampoCompleto(CrearIndice(tabla, tiAceptaRepetidas), campo);
        };
    };
    caso("a link with an index", "", enlaza("PAGO_BIEN", "FACTURAS", "", true));
    caso("a link without an index",
         "Haga un índice que empiece por PAGO_MAL:", enlaza("PAGO_MAL", "FACTURAS", "", false));
    // LINEAS hangs below FACTURAS, so a link to a line needs the link to its invoice as parent.
    // PAGO_BIEN comes from an earlier row.
    caso("a link below another one", "", enlaza("LINEA_BIEN", "LINEAS", "PAGO_BIEN", true));
    caso("a link below nobody", "Elija el enlace a FACTURAS", enlaza("LINEA_SUELTA", "LINEAS", "", true));
    // The table is made without Codigo(), so a link has nothing by which to name a record of it.
    caso("a link to who has no code", "SIN_CODIGO, que no tiene código", [this, enlaza](ZCMapCaja* caja) {
        Tabla(m_solucion.datos, "SIN_CODIGO", "Sin código", "Sin código").Numero("NUMERO", "Número", 3);
        enlaza("A_NADIE", "SIN_CODIGO", "", true)(caja);
    });
    // The index has to begin with the parent and go on with the link: a number of a line says
    // little without its invoice.
    caso("a link below another one without an index",
         "Haga un índice que empiece por PAGO_BIEN, LINEA_MAL:", enlaza("LINEA_MAL", "LINEAS", "PAGO_BIEN", false));
    caso("two links in one index", "", [this](ZCMapCaja*) {
        Tabla partidos(m_solucion.datos, "PARTIDOS", "Partidos", "Partido");
        partidos.Enlace("LOCAL", "Local", "CLIENTES");
        partidos.Enlace("VISITANTE", "Visitante", "CLIENTES");
        // With two keys per record the index holds LOCAL and VISITANTE each by itself. Both links
        // are found through it, although VISITANTE is not its first part.
        SetNumeroClavesIndice(partidos.Indice("EQUIPO", "Equipo", tiMultiplesClaves, {"LOCAL", "VISITANTE"}), 2);
    });
    caso("a link of a table in memory", "", [this](ZCMapCaja*) {
        Tabla hoja(m_solucion.datos, "HOJA_ENLAZADA", "Hojas", "Hoja");
        SetResidenciaTabla(hoja.Objeto(), rtMemoria);
        hoja.Enlace("CLIENTE", "Cliente", "CLIENTES");
    });
    // The number of a record that has a name
    const auto enLista = [](const char* id, const std::vector<ColumnaRejilla>& columnas) {
        // Makes a list of FACTURAS with just these columns. The question is whether the number of
        // the customer stands there without the name.
        return [=](ZCMapCaja* caja) { Rejilla(caja, id, id, "FACTURAS", nullptr, columnas); };
    };
    caso("the number of a link", "Para que se vea el nombre escriba: #CLIENTE.NAME",
         enLista("CON_NUMERO", {{"#FECHA", "Fecha", 90}, {"#CLIENTE", "Cliente", 90}}));
    caso("the number of a link, and its name", "",
         enLista("CON_LOS_DOS", {{"#CLIENTE", "Nº", 90}, {"#CLIENTE.NAME", "Cliente", 90}}));
    // The name is within a longer formula, and that is enough: the column need not be
    // #CLIENTE.NAME alone.
    caso(
        "the number of a link, and its name with the town", "",
        enLista("CON_POBLACION", {{"#CLIENTE", "Nº", 90}, {"#CLIENTE.NAME+\", \"+#CLIENTE.POBLACION", "Cliente", 90}}));
    // The name is not read through the link but from QUIEN, which takes it over when the record is
    // made. The report has to follow the initial content of that field to see that the name is
    // there.
    caso("the number of a link, and its name of that day", "", [this](ZCMapCaja* caja) {
        Tabla tabla(m_solucion.datos, "PARTES", "Partes", "Parte");
        tabla.Codigo("Número", gclSiguiente, 4);
        tabla.Enlace("CLIENTE", "Cliente", "CLIENTES");
        tabla.Texto("QUIEN", "A nombre de", 40);
        SetContenidoInicialCampo(tabla.Objeto()->GetObjeto(moCampo, Id("QUIEN")), Formula("#CLIENTE.NAME"));
        tabla.Indice("ID", "Número", tiClaveUnica, {"ID"});
        tabla.Indice("CLIENTE", "Cliente", tiAceptaRepetidas, {"CLIENTE"});
        Rejilla(caja, "PARTES", "Partes", "PARTES", nullptr, {{"#CLIENTE", "Nº", 90}, {"#QUIEN", "Cliente", 90}});
    });
    // Sums of what is shown with fewer decimals than it has
    const auto conIva = [this](const char* id, const char* iva21, const char* total) {
        // The amounts are shown with two decimals, but kept as the formula gives them. Two amounts
        // of 0.004 show as 0.00 each, while their sum, 0.008, shows as 0.01.
        return [=](ZCMapCaja*) {
            Tabla tabla(m_solucion.datos, id, id, id);
            tabla.Numero("BASE21", "Base 21", 4, 2);
            tabla.Numero("BASE10", "Base 10", 4, 2);
            tabla.Calculado("IVA21", "IVA 21", tcFormulaNumerica, iva21, 2);
            tabla.Calculado("IVA10", "IVA 10", tcFormulaNumerica, "#BASE10*0.1", 2);
            tabla.Calculado("TOTAL", "Total", tcFormulaNumerica, total, 2);
        };
    };
    const char* todo = "#BASE21+#BASE10+#IVA21+#IVA10";
    caso("a sum of unrounded amounts", "Escriba en la fórmula del campo IVA21: round(#BASE21*0.21,2)",
         conIva("SIN_REDONDEAR", "#BASE21*0.21", todo));
    // With IVA21 rounded, IVA10 alone may have more decimals. The others have at most two, so
    // rounding the sum gives the same as adding the rounded amount: 1.00+0.004 and 1.00+0.00 both
    // show 1.00.
    caso("a sum in which one alone is rounded", "", conIva("REDONDEADO", "round(#BASE21*0.21,2)", todo));
    // TOTAL is a product here, in which the rounding of each amount is not what people check by
    // adding.
    caso("a rounded sum of other things", "", conIva("PRODUCTO", "#BASE21*0.21", "(#IVA21+#IVA10)*2"));
    // Totals
    const auto suma = [this](const char* id, const std::vector<Paso>& pasos) {
        // Makes a function, a table that calculates IMPORTE with it, and an update that adds
        // IMPORTE to FACTURADO of the customer. Without steps the update has no component, which
        // is the case of SIN_CAMPO.
        return [=](ZCMapCaja*) {
            ZCMapObjeto* funcion = Nuevo(m_solucion.datos, moFuncion, id, id);
            PonVariable(funcion, "VALOR", tvNumerico);
            PonPasos(funcion, pasos);
            Tabla tabla(m_solucion.datos, (QByteArray("DE_") + id).constData(), id, id);
            tabla.Enlace("CLIENTE", "Cliente", "CLIENTES");
            tabla.Indice("CLIENTE", "Cliente", tiAceptaRepetidas, {"CLIENTE"});
            tabla.Calculado("IMPORTE", "Importe", tcFormulaNumerica,
                            (QByteArray("round(fun:ribera.zcd@") + id + "(),2)").constData(), 2);
            if (pasos.empty())
                tabla.Actualiza("CLIENTE", {});
            else
                tabla.Actualiza("CLIENTE", {{"FACTURADO", "#IMPORTE"}});
        };
    };
    const Paso devuelve{ciSetDatoRetornoProceso, {"VALOR"}, {}};
    caso("a total by a function", "", suma("CALCULA", {devuelve}));
    // The function reads the prices of ARTICULOS. When one changes, IMPORTE becomes another value,
    // but the record itself is not touched, so the total of the customer is not brought up to
    // date.
    caso("a total by a function that loads records", "() puede cambiar sin que cambie la ficha",
         suma("CARGA", {{ciCargarLista,
                         {"ARTICULOS", "ID"},
                         {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"VALOR", "#PRECIO"}, {}}}}}},
                        devuelve}));
    caso("an update of no field", "No suma nada: le falta un componente", suma("SIN_CAMPO", {}));
    caso("a computed field that is to take a value", "SALDO se calcula, y no toma otro valor",
         importa("PONE_SALDO", {{ciModificarCampo, {"SALDO", "5"}, {}}}, {}));
    // Puts a message in a trigger of FAMILIAS for records without a name, and behind it the lines
    // of detras. Telling people that something cannot be makes sense if the change is then really
    // stopped.
    const auto avisa = [this](EMITipoTrigger tipo, const std::vector<Paso>& detras) {
        return [=](ZCMapCaja*) {
            std::vector<Paso> pasos{{ciMensaje, {"\"No puede ser\"", "0"}, {}}};
            pasos.insert(pasos.end(), detras.begin(), detras.end());
            auto* tabla = const_cast<ZCMapObjeto*>(Busca(m_solucion.datos, moTabla, "FAMILIAS"));
            PonPasos(CrearTriggerTabla(tabla, tipo), {{ciIf, {"#NAME=\"\""}, pasos}});
        };
    };
    caso("a message that refuses", "", avisa(trgAltaAnterior, {{ciSetRetornoProcesoNo, {}, {}}}));
    // Leaves it to a process of its own to stop the change. That process has to exist first, since
    // the trigger then calls it by its id.
    const auto avisaYLlama = [=](const char* id, EMITipoTrigger tipo, EMIComandoInstruccion hace) {
        return [=](ZCMapCaja* caja) {
            Proceso(m_solucion.datos, id, {{hace, {}, {}}});
            avisa(tipo, {{ciEjecutarProceso, {id, "0"}, {}}})(caja);
        };
    };
    caso("a message before a process that undoes the change", "",
         avisaYLlama("DESHACE", trgModificacionAnterior, ciDeshacerTransaccion));
    // The refusal is in a called process, and the trigger is not an «Anterior» one. It does not
    // stop the change, so the message still misleads.
    caso("a message before a process that says no to its trigger alone", "hágalo en un trigger «Anterior»",
         avisaYLlama("DICE_NO", trgAltaInterno, ciSetRetornoProcesoNo));
    caso("a message that nobody reads", "el cambio se hace igual", avisa(trgBajaAnterior, {}));
    caso("a message that comes too late", "hágalo en un trigger «Anterior»", avisa(trgModificacionPosterior, {}));
    // The trigger calls LLAMA_SCRIPT, which calls a script that sets an error. Two calls have to
    // be followed, and the script counts as something that may stop the change.
    caso("a message before a script, two calls down", "", [=](ZCMapCaja* caja) {
        ZCMapObjeto* script = Nuevo(m_solucion.datos, moProceso, "NIEGA_SCRIPT", "Niega");
        SetLenguajeProceso(script, 1);
        m_solucion.datos->GetBank().NewItemFile(QStringLiteral("niega.js"))->SetContenido("theApp.setError(1);\n");
        SetPathFileScriptProceso(script, QStringLiteral("ribera.zcd/niega.js"));
        Proceso(m_solucion.datos, "LLAMA_SCRIPT", {{ciEjecutarProceso, {"NIEGA_SCRIPT", "0"}, {}}});
        avisa(trgModificacionInterno, {{ciEjecutarProceso, {"LLAMA_SCRIPT", "0"}, {}}})(caja);
    });
    const auto junta = [](const char* id, bool vacia, bool alEmpezar) {
        // Adds up the invoices of each customer and sets CLASE by the sum. vacia sets the sum to 0
        // for each customer, and alEmpezar once before the walk. Without the first, customers with
        // 600 and 500 reach 600 and then 1100, and the second gets the class A.
        return [=](ZCMapCaja* caja) {
            const Paso pone{ciSetVariableLocal, {"SUMA", "0"}, {}};
            std::vector<Paso> bloque{
                {ciCargarHistorico,
                 {"FACTURAS_CLIENTE"},
                 {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"SUMA", "SUMA+#TOTAL"}, {}}}}}},
                {ciModificarCampo, {"CLASE", "if(SUMA>1000,\"A\",\"B\")"}, {}}};
            if (vacia)
                bloque.insert(bloque.begin(), pone);
            std::vector<Paso> pasos{
                {ciCargarLista, {"CLIENTES", "ID"}, {{ciRecorrerListaLecturaEscritura, {}, bloque}}}};
            if (alEmpezar)
                pasos.insert(pasos.begin(), pone);
            ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, id);
            PonVariable(proceso, "SUMA", tvNumerico, 2);
            PonPasos(proceso, pasos);
        };
    };
    // This and the next two rows expect silence, also where the sum runs on from one customer to
    // the next.
    caso("a sum that goes on in the next record", "", junta("ARRASTRA", false, false));
    caso("a sum for each record", "", junta("CADA_UNA", true, false));
    caso("a sum over all records", "", junta("DE_TODAS", false, true));
    const auto extiende = [](const char* id, int permisos) {
        // Puts an extension of REPARTOS in a form of CLIENTES, with one control for its field
        // HORARIO. permisos applies both to new records and to changes; with 0 nobody can write in
        // that control.
        return [=](ZCMapCaja* caja) {
            Formulario formulario(caja, id, id, "CLIENTES", "CLIENTE", 400, 200);
            ZCMapObjeto* extension = formulario.Objeto()->NewObjeto(moFichaExtension);
            SetCampoPunteroFichaExtension(extension, ComponerIDCampoExtension(Busca(caja, moTabla, "REPARTOS")));
            SetFlagsAltaFichaExtension(extension, permisos);
            SetFlagsModificacionFichaExtension(extension, permisos);
            ZCMapObjeto* horario = formulario.Objeto()->NewObjeto(moControl);
            SetTipoControl(horario, ctEdicionAlfabetica);
            SetIDFichaExtensionControl(horario, extension->GetIdentificador());
            SetContenidoControl(horario, Formula("#HORARIO"));
            formulario.Botones();
        };
    };
    caso("an extension as it comes", "su extensión de ficha no lo permite", extiende("EXT_CERRADA", 0));
    caso("an extension that can be written", "", extiende("EXT_ABIERTA", extAlta | extModificacion));
    // A page with an extension asks that.
    const auto pagina = [](const char* id, const char* muestra, const char* condicion) {
        // The page shows another form, and its condition is read on the record of that form. For
        // CLIENTE_REPARTO that is the extension, which has AVISAR but not TIPO.
        return [=](ZCMapCaja* caja) {
            Formulario formulario(caja, id, id, "CLIENTES", "CLIENTE", 400, 200);
            ZCMapObjeto* paginas = formulario.Pestanas("PAGINAS", {0, 0, 400, 160}, {muestra});
            SetCondicionVisibleSubcontrol(paginas->GetObjetoEn(moSubcontrol, 0), Formula(condicion));
            formulario.Botones();
        };
    };
    caso("a page by what its extension lacks", "Campo inexistente TIPO",
         pagina("PAG_MAL", "CLIENTE_REPARTO", "#TIPO=\"C\""));
    // The extension reaches the customer through #ID, so #ID.TIPO gives what #TIPO alone does not
    // find there.
    caso("a page by what its extension has and extends", "",
         pagina("PAG_BIEN", "CLIENTE_REPARTO", "#AVISAR|#ID.TIPO=\"C\""));
    caso("a page by the record itself", "", pagina("PAG_SUYA", "CLIENTE_NOTAS", "#TIPO=\"C\""));
    const auto sube = [](const char* id, const char* precio) {
        return [=](ZCMapCaja* caja) {
            Proceso(caja, id,
                    {{ciCargarLista,
                      {"ARTICULOS", "ID"},
                      {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"PRECIO", precio}, {}}}}}}});
        };
    };
    // PRECIO keeps two decimals and 1.05 brings two more: 10.01*1.05 is 10.5105, and what is
    // beyond 10.51 is cut off. The message hands over the whole corrected formula.
    caso("a price that is cut", "sin redondear. Escriba: round(#PRECIO*1.05,2)", sube("SUBE_MAL", "#PRECIO*1.05"));
    // Quarters of a whole number end in .00, .25, .50 or .75, which fit in two decimals, so a
    // division alone is no error.
    caso("a price of quarters", "", sube("SUBE_CUARTOS", "#EXISTENCIAS/4"));
    caso("a price that is rounded", "", sube("SUBE_BIEN", "round(#PRECIO*1.05,2)"));
    // Fields that keep something else than people say
    const auto horario = [this](const char* id, EMITipoCampo tipo, const char* formula, const char* inicial = "") {
        // Makes a table with a field of each sort, and a calculated RESULTADO. formula tests how
        // such a field is read, and inicial what NOTA can take when the record is new.
        return [=](ZCMapCaja*) {
            Tabla tabla(m_solucion.datos, id, id, id);
            tabla.Codigo("Número", gclSiguiente, 4);
            tabla.Texto("NOTA", "Nota", 20).Inicial(inicial);
            tabla.Numero("PRECIO", "Precio", 4, 2);
            tabla.Simple("RESIDENTE", "Residente", tcBooleano);
            tabla.Simple("HORA", "Hora", tcHora);
            tabla.Simple("DIA", "Día", tcFecha);
            tabla.Calculado("RESULTADO", "Resultado", tipo, formula);
            tabla.Indice("ID", "Número", tiClaveUnica, {"ID"});
        };
    };
    caso("yes by its word", "Escriba 1 en lugar de \"Sí\"",
         horario("SI_MAL", tcFormulaNumerica, "if(#RESIDENTE=\"Sí\",1,2)"));
    // Comparing with 1 is the sure way to ask for yes. The comparison with "No" is accepted, while
    // the one with "Sí" is reported in the row before.
    caso("yes by its number, and no by its word", "",
         horario("SI_BIEN", tcFormulaNumerica, "if(#RESIDENTE=1,1,2)+if(#RESIDENTE=\"No\",1,2)"));
    // Hours count in seconds, so 20 is twenty seconds past midnight, and nearly any hour is
    // greater. time(20,0) is 72000.
    caso("an hour by its number", "Escriba time(20,0) en lugar de 20",
         horario("HORA_NUMERO", tcFormulaNumerica, "if(#HORA>20,1,2)"));
    caso("an hour as such", "", horario("HORA_HORA", tcFormulaNumerica, "if(#HORA>time(20,0),1,2)"));
    // The sum begins with a number, so it adds as a number, and the text behind it is lost. With
    // toText() on the left it begins as text and joins.
    caso("a text behind a number", "\" €\" se pierde", horario("EUROS_MAL", tcFormulaAlfabetica, "#PRECIO+\" €\""));
    caso("a text behind the text of a number", "",
         horario("EUROS_BIEN", tcFormulaAlfabetica, "toText(#PRECIO)+\" €\""));
    caso("a number that is shown as text", "", horario("EL_ANO", tcFormulaAlfabetica, "year(#DIA)"));
    // Initial contents are worked out before the record gets its number, so the text would be made
    // with an empty code. The advice is a trigger that runs when the code is there.
    caso("a text that begins with the code", "o hágalo en el trigger «Alta: Interno",
         horario("CON_CODIGO", tcFormulaNumerica, "1", "\"D-\"+toText(#ID)"));
    caso("a text made of a part of the code", "o hágalo en el trigger «Alta: Interno",
         horario("PARTE_DE_CODIGO", tcFormulaNumerica, "1", "toText(2000+#ID/1000)"));
    // #ID stands just in conditions, which ask whether there is a code yet. The text itself does
    // not contain it.
    caso("a text that asks for the code", "",
         horario("SIN_CODIGO", tcFormulaNumerica, "1", "if(#ID=0|#ID,\"nuevo\",if(#ID,\"\",\"otro\"))"));
    caso("a link that begins with its own code", "Quítelo de aquí", [this](ZCMapCaja*) {
        Tabla tabla(m_solucion.datos, "VISITAS_PROPIAS", "Visitas", "Visita");
        tabla.Codigo("Número", gclSiguiente, 4);
        tabla.Enlace("CLIENTE", "Cliente", "CLIENTES").Inicial("#ID");
        tabla.Indice("ID", "Número", tiClaveUnica, {"ID"});
        tabla.Indice("CLIENTE", "Cliente", tiAceptaRepetidas, {"CLIENTE"});
    });
    // In the block that makes the invoice, #ID is the code of the new invoice and no longer that
    // of the customer. SU_CODIGO keeps the latter from before the block.
    const auto pedido = [deClientes](const char* id, const char* cliente) {
        return [=](ZCMapCaja* caja) {
            deClientes(caja, id, odFicha,
                       {{ciSetVariableLocal, {"SU_CODIGO", "#ID"}, {}},
                        {ciCrearNuevaFichaMemoria, {"f", "FACTURAS"}, {{ciModificarCampo, {"CLIENTE", cliente}, {}}}},
                        {ciAltaFicha, {"f"}, {}}});
        };
    };
    caso("a new record for nobody", "se guarda antes de este bloque en una variable", pedido("DE_NADIE", "#ID"));
    caso("a new record for the one before", "", pedido("DE_ALGUIEN", "SU_CODIGO"));
    // Puts the same line in two triggers. Before the record is added its code is not there yet; in
    // trgAltaInterno it is.
    const auto alAnadir = [this](const char* id, EMITipoTrigger tipo) {
        return [=](ZCMapCaja*) {
            Tabla tabla(m_solucion.datos, id, id, id);
            tabla.Codigo("Número", gclSiguiente, 4);
            tabla.Texto("NOTA", "Nota", 20);
            tabla.Indice("ID", "Número", tiClaveUnica, {"ID"});
            tabla.Disparador(tipo, {{ciModificarCampo, {"NOTA", "\"D-\"+toText(#ID)"}, {}}});
        };
    };
    caso("a code that comes after the trigger", "Hágalo en el trigger «Alta: Interno",
         alAnadir("AL_ANADIR", trgAltaAnterior));
    caso("a code that is there", "", alAnadir("ANADIDA", trgAltaInterno));
    // Adds a field that takes one of the invoices of the customer by its position, counted from 1.
    // Without a formula there is no position to take.
    const auto plural = [this](const char* id, const char* posicion) {
        return [=](ZCMapCaja*) {
            ZCMapObjeto* campo =
                const_cast<ZCMapObjeto*>(Busca(m_solucion.datos, moTabla, "CLIENTES"))->NewObjeto(moCampo);
            campo->SetIdentificadorOnly(Id(id), true);
            SetTipoCampoPuntero(campo, cpSingularPorPosicion);
            SetIDHistoricoDeSingularCampo(campo, Id("FACTURAS_CLIENTE"));
            SetFormulaCampo(campo, Formula(posicion));
        };
    };
    caso("a record of plurals at no position", "1 es la primera, sysListSize la última", plural("FACTURA_MAL", ""));
    caso("the last record of plurals", "", plural("FACTURA_ULTIMA", "sysListSize"));
    // Makes a pipe from FACTURAS to FACTURAS that sets a single field. The target has to be a
    // field that can take a value, and the formula has to name fields that exist.
    const auto copia = [](const char* id, const char* campo, const char* formula) {
        return [=](ZCMapCaja* caja) {
            const ZCMapObjeto* facturas = Busca(caja, moTabla, "FACTURAS");
            ZCMapObjeto* tubo = Nuevo(caja, moTuboFicha, id, id, facturas);
            SetTablaDestinoTuboFicha(tubo, facturas->GetFullID());
            SetFormulasResolucionCamposEnDestinoTuboFicha(tubo, {{Id(campo), Formula(formula)}});
        };
    };
    caso("a field of a pipe", "", copia("COPIA_CLIENTE", "CLIENTE", "#CLIENTE"));
    caso("a computed field of a pipe", "TOTAL se calcula, y no toma otro valor",
         copia("COPIA_TOTAL", "TOTAL", "#TOTAL"));
    caso("a pipe from a field that is gone", "IDO", copia("COPIA_IDO", "FECHA", "#IDO"));
    const auto editable = [](const char* id, const std::vector<const char*>& columnas) {
        return [=](ZCMapCaja* caja) {
            HazEditable(Rejilla(caja, id, id, "CLIENTES", nullptr, {{"#NAME", "Nombre", 200}}), columnas);
        };
    };
    // Prints TOTAL in the detail, and formula in the section given by tipo. Where the sum stands
    // decides whether it has more than one record to work with.
    const auto imprime = [](const char* id, EMITipoSeccionInforme tipo, const char* formula) {
        return [=](ZCMapCaja* caja) {
            ZCMapObjeto* informe = NuevoInforme(caja, id, id, "FACTURAS");
            Seccion(informe, secDetalle, 20).Numero("#TOTAL", 0, 0, 90);
            if (tipo != secDetalle)
                Seccion(informe, tipo, 20).Numero(formula, 0, 0, 90);
        };
    };
    // sum() adds up its own arguments, not the records that have been printed. In the footer
    // #TOTAL is the value of one record.
    caso("a sum of the last record", "sum() tiene aquí el valor de una sola ficha",
         imprime("SUMA_UNA", secPieDeInforme, "formatNumber(sum(#TOTAL),2)"));
    caso("a sum of several fields", "", imprime("SUMA_VARIOS", secPieDeInforme, "sum(#BASE,#CUOTA)+sum(2)"));
    // The calculation gathers in SUMA, which is declared as text. A number cannot be summed there,
    // while names are joined.
    const auto acumula = [](const char* id, const char* formula) {
        return [=](ZCMapCaja* caja) {
            ZCMapObjeto* informe = Nuevo(caja, moInforme, id, id, Busca(caja, moTabla, "FACTURAS"));
            PonVariable(informe, "SUMA", tvAlfabetico);
            ZCMapObjeto* calculo = Nuevo(informe, moCalculoInforme, "SUMA", "Suma");
            SetFormulaCalculoInforme(calculo, Formula(formula));
            SetVariableCalculoInforme(calculo, Id("SUMA"));
        };
    };
    caso("a sum in a text", "La variable SUMA guarda texto: no se suma", acumula("SUMA_TEXTO", "#TOTAL*2"));
    caso("names in a text", "", acumula("JUNTA_TEXTO", "#CLIENTE.NAME+\" \""));
    caso("a list in which people write", "", editable("SE_ESCRIBE", {"#NAME"}));
    caso("a list in which nobody can write", "No se puede escribir en ninguna columna", editable("NO_SE_ESCRIBE", {}));
    // What is given to objects that are for something else
    const auto lineas = [](ZCMapCaja* caja, const char* id, EMIOrigenDeDatos origen) {
        return QList<ZCIdentificadorTotal>{Total(Plurales(caja, id, id, "FACTURAS", "LINEAS_ID", origen)),
                                           Total(caja, moRejilla, "LINEAS")};
    };
    const auto ve = [lineas](const char* id, EMIOrigenDeDatos origen) {
        return [=](ZCMapCaja* caja) {
            Formulario formulario(caja, id, id, "FACTURAS", "FACTURA", 400, 200);
            formulario.Vista("LINEAS", {0, 0, 300, 150}, lineas(caja, id, origen));
        };
    };
    caso("a view on the record of its form", "", ve("VE_FICHA", odFicha));
    // The form has one invoice at hand. A process that starts from a list of FACTURAS gets nothing
    // there, and the message says which origin to choose.
    caso("a view on a list", "VE_LISTA es para una lista de FACTURAS, que aquí no hay. Ponga «Ficha» en su «Origen»",
         ve("VE_LISTA", odLista));
    caso("a view without anything", "Sin objeto. Para una lista, cree un proceso de FACTURAS", [](ZCMapCaja* caja) {
        Formulario(caja, "VE_NADA", "Nada", "FACTURAS", "FACTURA", 400, 200).Vista("LINEAS", {0, 0, 300, 150}, {});
    });
    // VUELVE shows DENTRO, and DENTRO shows VUELVE. Neither contains itself directly, so the
    // circle is found just by following the views, and that walk has to stop at a form already
    // entered.
    caso("a form within itself", "VUELVE no se puede ver dentro de sí mismo", [](ZCMapCaja* caja) {
        Formulario vuelve(caja, "VUELVE", "Vuelve", "FACTURAS", "FACTURA", 400, 200);
        Formulario dentro(caja, "DENTRO", "Dentro", "FACTURAS", "FACTURA", 400, 200);
        vuelve.Vista("DENTRO", {0, 0, 300, 150}, {Total(dentro.Objeto())});
        dentro.Vista("VUELVE", {0, 0, 300, 150}, {Total(vuelve.Objeto())});
    });
    caso("a view without a list", "Nadie ve lo que encuentra VER_LINEAS", [](ZCMapCaja* caja) {
        Formulario formulario(caja, "SIN_LISTA", "Sin lista", "FACTURAS", "FACTURA", 400, 200);
        formulario.Vista("LINEAS", {0, 0, 300, 150}, {Total(caja, moProceso, "VER_LINEAS")});
    });
    // The same pair of objects in a column of a list. The record at hand is then the one of the
    // row, so the rule for the origin is the same as in a form.
    const auto celda = [lineas](const char* id, EMIOrigenDeDatos origen) {
        return [=](ZCMapCaja* caja) {
            ZCMapObjeto* rejilla = Nuevo(caja, moTitanGrid, id, id, Busca(caja, moTabla, "FACTURAS"));
            ZCMapObjeto* columna = Nuevo(rejilla, moTitanCol, "LINEAS", "Líneas");
            SetEditorTitanCol(columna, edtVistaDeDatos);
            SetIdObjetosTitanCol(columna, lineas(caja, id, origen));
        };
    };
    caso("a column with a view on its record", "", celda("CELDA_FICHA", odFicha));
    caso("a column with a view on a list", "CELDA_LISTA es para una lista de FACTURAS", celda("CELDA_LISTA", odLista));
    const auto pulsa = [](const char* id, const char* proceso) {
        return [=](ZCMapCaja* caja) {
            Formulario formulario(caja, id, id, "CLIENTES", "CLIENTE", 400, 200);
            formulario.Boton("VA", "Va", {0, 0, 90, 28}, cmdEjecutarProceso, Total(caja, moProceso, proceso));
        };
    };
    caso("a button with a process for its record", "", pulsa("PULSA_BIEN", "VER_FACTURAS_DEL_CLIENTE"));
    // QUE_FALTA works on a record of FACTURAS, and the form has one of CLIENTES.
    caso("a button with a process for another record", "Ponga un proceso de CLIENTES, con «Ficha» en su «Origen»",
         pulsa("PULSA_MAL", "QUE_FALTA"));
    const auto pregunta = [](const char* id, const std::vector<Paso>& dentro) {
        return [=](ZCMapCaja* caja) { Proceso(caja, id, {{ciCargarLista, {"FACTURAS", "ID"}, dentro}}); };
    };
    // Needs one invoice at hand. It is right within a walk, which gives one at a time, and wrong
    // directly in the block of the loaded list.
    const Paso falta{ciEjecutarProceso, {"QUE_FALTA", "0", "OK", "FALTA"}, {}};
    caso("a process for each record", "", pregunta("PREGUNTA_BIEN", {{ciRecorrerListaSoloLectura, {}, {falta}}}));
    caso("a process for a record on a list",
         "QUE_FALTA es para una ficha de FACTURAS, que aquí no hay. Meta esta línea en",
         pregunta("PREGUNTA_MAL", {falta}));
    // PONE_NOMBRE is a process for CLIENTES and gets records of FAMILIAS. All it uses is NAME,
    // which they have as well, so it works.
    caso("a process for other records with such a field", "", [=](ZCMapCaja* caja) {
        deClientes(caja, "PONE_NOMBRE", odFicha, {pone});
        const Paso llama{ciEjecutarProceso, {"PONE_NOMBRE", "0"}, {}};
        Proceso(caja, "A_TODOS",
                {{ciCargarLista, {"FAMILIAS", "ID"}, {{ciRecorrerListaLecturaEscritura, {}, {llama}}}}});
    });
    // What the view LINEAS shows is not known from the process, so nothing certain can be said
    // about the record it gives.
    caso("a process for what a view shows, which only the run knows", "", [](ZCMapCaja* caja) {
        const Paso muestra{ciIf, {"sysListSize>0"}, {{ciEjecutarProceso, {"QUE_FALTA", "0", "OK", "FALTA"}, {}}}};
        Proceso(caja, "MIRA_VISTA", {{ciInterfazProcesarPVC, {"LINEAS", "0"}, {muestra}}});
    });
    // Actions that only look for something
    const auto busqueda = [](const char* id, bool seVe) {
        return [=](ZCMapCaja* caja) {
            QList<ZCIdentificadorTotal> cadena{Total(caja, moBusqueda, "POR_REPONER")};
            if (seVe)
                cadena.append(Total(caja, moRejilla, "ARTICULOS"));
            Accion(caja, id, "Busca", "CLIENTE", cadena);
        };
    };
    caso("a search that opens a list", "", busqueda("BUSCA_Y_ABRE", true));
    caso("a search that opens nothing", "Nadie ve lo que encuentra POR_REPONER", busqueda("BUSCA_Y_NADA", false));
    // Walks through the invoices, reads, and does one thing more, which is paso. Setting a
    // variable is no effect that anybody sees, and a message is one.
    const auto carga = [](const char* id, const Paso& paso) {
        return [=](ZCMapCaja* caja) {
            const Paso recorre{ciRecorrerListaSoloLectura, {}, {{ciIf, {"#PENDIENTE>0"}, {paso}}}};
            ZCMapObjeto* proceso = Proceso(caja, id, {{ciCargarLista, {"FACTURAS", "ID"}, {recorre}}});
            Accion(caja, QByteArray("VA_").append(id).constData(), "Va", "CLIENTE", {Total(proceso)});
        };
    };
    caso("a process that only reads", "SOLO_LEE no cambia ni muestra nada",
         carga("SOLO_LEE", {ciSetVariableLocal, {"N", "#ID"}, {}}));
    caso("a process that tells what it reads", "", carga("LEE_Y_DICE", {ciMensaje, {"#ID", "0"}, {}}));
    // Buttons that nobody can press
    const auto oye = [](const char* id, const char* control, EMISignalEventoConnect signal) {
        return [=](ZCMapCaja* caja) {
            Formulario formulario(caja, id, id, "FACTURAS", "FACTURA", 400, 200);
            formulario.Rotulo("ROTULO", "Aquí", {0, 0, 90, 28});
            formulario.Boton("BOTON", "Pulsa", {99, 0, 90, 28}, cmdAceptar);
            formulario.Al(control, signal, "OYE", "Oye", {{ciMensaje, {"1", "0"}, {}}});
        };
    };
    caso("a button that is pressed", "", oye("OYE_BOTON", "BOTON", sgBotonPulsado));
    caso("a form that is pressed", "Esto no ocurre nunca: elija aquí el botón",
         oye("OYE_FORMULARIO", "", sgBotonPulsado));
    // A label has no signal of a button, but it does have the one of the mouse, which the row
    // OYE_RATON uses without an error.
    caso("a label that is pressed", "ROTULO no es un botón. Elija «Ratón: botón pulsado»",
         oye("OYE_ROTULO", "ROTULO", sgBotonPulsado));
    caso("a list that is pressed", "LISTA_OYE no es un botón. Elija «Ítem: simple-click»", [](ZCMapCaja* caja) {
        ZCMapObjeto* lista = Nuevo(caja, moRejilla, "LISTA_OYE", "Lista", Busca(caja, moTabla, "CLIENTES"));
        Nuevo(lista, moEventoSlot, "OYE", "Oye");
        // A list has no helper such as Formulario::Al(), so the connection is put together by hand
        // from its signal and its slot.
        ZCMapObjeto* conexion = lista->NewObjeto(moEventoConnect);
        SetSignalEventoConnect(conexion, sgBotonPulsado);
        SetIDSlotEventoConnect(conexion, Id("OYE"));
    });
    caso("a mouse on a label", "", oye("OYE_RATON", "ROTULO", sgRatonPulsado));
}

void tst_errores_sin_efecto::eachIsAnError()
{
    QFETCH(QString, error);
    // The errors that earlier rows have left are taken beforehand, because the solution goes on
    // growing.
    const QStringList antes = ErroresSolucion(m_solucion);
    // The closure is looked up by the name of the row. Without an entry value() gives an empty
    // function, and calling that throws.
    m_casos.value(QTest::currentDataTag())(m_solucion.aplicacion);
    QStringList nuevos = ErroresSolucion(m_solucion);
    // Takes away one new message for each old one. If a case adds a second message with the same
    // text as an old one, one of them is left and counts as new.
    for (const QString& viejo : antes)
        nuevos.removeOne(viejo);
    // Works in both directions: a sound case must add no error at all, and a wrong one at least
    // one.
    QCOMPARE(nuevos.isEmpty(), error.isEmpty());
    // For a sound case the text is empty, and an empty text is contained in anything. For a wrong
    // one it is enough that it occurs in one of the new messages; others may stand beside it.
    QVERIFY2(nuevos.join(QLatin1Char('\n')).contains(error), qPrintable(nuevos.join(QLatin1Char('\n'))));
}

/// Whoever gives a field a value is told what the field makes of it.
void tst_errores_sin_efecto::everyValueIsAsked_data()
{
    struct Pregunta
    {
        // A field of the table CRUCE, the formula it is given, and a part of the expected error,
        // empty if there is to be none. The closures copy the struct, whose pointers lead to
        // string literals.
        const char *campo, *formula, *error;
    };
    // The same questions are put to each way of giving a value. For decimales, two decimals times
    // 1.055 make up to five, and IMPORTE keeps two. hora and horaDeHoy have the same field and
    // formula, but a line takes today's date, while an update would take the day on which somebody
    // stores the record.
    const Pregunta calculado{"SUMA", "#COSTE", "SUMA se calcula"},
        dibujo{"FOTO", "if(#COSTE>0,#OTRA,\"\")", "FOTO no recibe nada así"},
        nombre{"ESTADO", "if(#COSTE>0,\"Emitida\",\"P\")", "Escriba \"E\" en lugar de \"Emitida\""},
        decimales{"IMPORTE", "#COSTE*1.055",
                  "decimales que IMPORTE, y los que sobran se quitan sin redondear. Escriba: round(#COSTE*1.055,2)"},
        codigo{"NOTA", "\"D-\"+toText(#ID)", "aún no tiene código"},
        dia{"DIA", "now()+7", "DIA: A una fecha con hora se le suman segundos"},
        escrita{"HORA", "\"8.30\"", "Escríbala como \"8:30\""},
        hora{"LLEGADA", "#HORA", "LLEGADA tomaría el día en que alguien guarda la ficha"},
        horaDeHoy{"LLEGADA", "#HORA", ""}, horaDeUnDia{"SALIDA", "dateTime(#DIA,#HORA)", ""};
    using Da = std::function<void(ZCMapObjeto * tabla, const char* id, const Pregunta&)>;
    // Crosses one way of giving a value, da, with a list of questions. The name of a row joins
    // both, as in "a line: SUMA", so a way may have just one question for each field.
    const auto caso = [this](const char* quien, const Da& da, const std::vector<Pregunta>& preguntas) {
        for (const Pregunta& pregunta : preguntas) {
            const QByteArray fila = QByteArray(quien) + ": " + pregunta.campo;
            // The size of the map grows with each insert, so each row has a number of its own, and
            // with it a table and a process that do not clash with those of other rows. The cases
            // of eachIsAnError_data() are counted too.
            const QByteArray id = "CRUCE" + QByteArray::number(m_casos.size());
            QTest::newRow(fila.constData()) << QString::fromUtf8(pregunta.error);
            m_casos.insert(fila, [=](ZCMapCaja*) {
                // Each row makes the whole table anew, as da may change it: it can add an update,
                // a transfer or an initial content.
                Tabla tabla(m_solucion.datos, id.constData(), "Cruces", "Cruce");
                tabla.Codigo("Número", gclSiguiente, 4);
                tabla.Numero("COSTE", "Coste", 8, 2);
                tabla.Numero("IMPORTE", "Importe", 8, 2);
                tabla.Texto("NOTA", "Nota", 20);
                tabla.Simple("DIA", "Día", tcFecha);
                tabla.Simple("HORA", "Hora", tcHora);
                tabla.Simple("LLEGADA", "Llegada", tcTiempo);
                tabla.Simple("SALIDA", "Salida", tcTiempo);
                tabla.Estatico("ESTADO", "Estado", "ESTADOS_FACTURA");
                tabla.Contenido("FOTO", "Foto", coDibujo);
                tabla.Contenido("OTRA", "Otra", coDibujo);
                tabla.Calculado("SUMA", "Suma", tcFormulaNumerica, "#COSTE+#IMPORTE", 2);
                // A link to the table itself, by which the update below can write in another
                // record of the same fields.
                tabla.Enlace("ANTERIOR", "Anterior", id.constData());
                tabla.Indice("ID", "Número", tiClaveUnica, {"ID"});
                tabla.Indice("ANTERIOR", "Anterior", tiAceptaRepetidas, {"ANTERIOR"});
                // Comes last, when the fields and indexes exist to which the value can refer.
                da(tabla.Objeto(), id.constData(), pregunta);
            });
        }
    };
    // Serves two commands that set a field in the chosen record. The block stores the record, so
    // no error about a lost change mixes with the one expected.
    const auto linea = [this](EMIComandoInstruccion comando) {
        return [this, comando](ZCMapObjeto* tabla, const char* id, const Pregunta& p) {
            ZCMapObjeto* proceso = Nuevo(m_solucion.aplicacion, moProceso, id, id, tabla);
            SetTipoOrigenProceso(proceso, odLista);
            PonPasos(proceso, {{ciModificarFichaSeleccionada, {}, {{comando, {p.campo, p.formula}, {}}}}});
        };
    };
    QTest::addColumn<QString>("error");
    // What is missing cannot occur, or has an error of its own.
    caso("a line", linea(ciModificarCampo), {calculado, dibujo, nombre, decimales, dia, escrita, horaDeHoy});
    caso("a line for the field alone", linea(ciModificarCampoOnly), {calculado, nombre, decimales, dia, escrita});
    // Makes the record in memory and stores it. Here the code is a question of its own, because a
    // new record has none yet.
    caso("a line in a new record",
         [this](ZCMapObjeto*, const char* id, const Pregunta& p) {
             Proceso(m_solucion.aplicacion, id,
                     {{ciCrearNuevaFichaMemoria, {"f", id}, {{ciModificarCampo, {p.campo, p.formula}, {}}}},
                      {ciAltaFicha, {"f"}, {}}});
         },
         {calculado, dibujo, nombre, decimales, codigo, dia, escrita});
    caso("a pipe for a record",
         [this](ZCMapObjeto* tabla, const char* id, const Pregunta& p) {
             // Table and target are the same, so p.campo exists in the target, and the formula
             // finds its fields in the source.
             ZCMapObjeto* tubo = Nuevo(m_solucion.aplicacion, moTuboFicha, id, id, tabla);
             SetTablaDestinoTuboFicha(tubo, tabla->GetFullID());
             SetFormulasResolucionCamposEnDestinoTuboFicha(tubo, {{Id(p.campo), Formula(p.formula)}});
         },
         {calculado, dibujo, nombre, decimales, dia, escrita});
    caso("a pipe for a list",
         [this](ZCMapObjeto* tabla, const char* id, const Pregunta& p) {
             ZCMapObjeto* tubo = Nuevo(m_solucion.aplicacion, moTuboLista, id, id, tabla);
             SetTablaDestinoTuboLista(tubo, tabla->GetFullID());
             SetFormulasResolucionCamposEnDestinoTuboLista(tubo, {{Id(p.campo), Formula(p.formula)}});
         },
         {calculado, dibujo, nombre, decimales, dia, escrita});
    caso("an initial content",
         [](ZCMapObjeto* tabla, const char*, const Pregunta& p) {
             SetContenidoInicialCampo(tabla->GetObjeto(moCampo, Id(p.campo)), Formula(p.formula));
         },
         {nombre, decimales, codigo, dia, escrita});
    caso("an update",
         [](ZCMapObjeto* tabla, const char*, const Pregunta& p) {
             // The update goes through ANTERIOR to another record of the table and sets the field
             // there. The mode is an absolute value, so the formula gives what the field becomes
             // and not what is added.
             ZCMapObjeto* actualizacion = tabla->NewObjeto(moActualizacion);
             SetCampoEnlazadoActualizacion(actualizacion, Id("ANTERIOR"));
             ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
             SetIDCampoComponenteActualizacion(componente, Id(p.campo));
             SetModoComponenteActualizacion(componente, actValorAbsoluto);
             SetFormulaValorComponenteActualizacion(componente, Formula(p.formula));
         },
         {calculado, nombre, decimales, dia, escrita, hora, horaDeUnDia});
    caso("a transfer",
         [](ZCMapObjeto* tabla, const char*, const Pregunta& p) {
             ZCMapObjeto* traspaso = tabla->NewObjeto(moTraspasoCampo);
             traspaso->SetDataPropiedad(TraspasoCampo_CampoNuevo, Id(p.campo));
             traspaso->SetDataPropiedad(TraspasoCampo_Formula, Formula(p.formula));
         },
         {nombre, decimales, dia, escrita});
}

// The checks are the same for both sets of rows. Both fill m_casos and have the column error,
// which is all that the runner needs.
void tst_errores_sin_efecto::everyValueIsAsked() { eachIsAnError(); }

/// What a formula in a line over records of the table is said to be.
static QString GetErrorDe(ZCMapObjeto* linea, const QString& formula)
{
    // Puts the formula in the first parameter of the line and checks this line alone, without the
    // rest of the solution. The messages of its properties are joined; an empty result means that
    // nothing was said.
    linea->SetDataPropiedad(Instruccion_Parametro1, formula);
    ZCMapErrorInfo info(moInstruccion, linea->GetIdentificador(), nullptr);
    linea->GetErrores(&info);
    QStringList errores;
    for (const auto& error : info.GetErroresPropiedades())
        errores += error.second;
    return errores.join(QLatin1Char('\n'));
}

void tst_errores_sin_efecto::whatIsWrittenAsOnPaper_data()
{
    // Each row has one formula that is wrong as typed, a part of what has to be said about it, and
    // formulas close to it that are right and must stay silent.
    QTest::addColumn<QString>("mal");
    QTest::addColumn<QString>("di");
    QTest::addColumn<QStringList>("bien");
    const auto fila = [](const char* mal, const char* di, const QStringList& bien) {
        QTest::newRow(mal) << QString::fromUtf8(mal) << QString::fromUtf8(di) << bien;
    };
    const char* const conComillas = "una fecha sin comillas";
    // Without quotes this is 1 divided by 2 and by 2027, a number close to 0, and nearly any date
    // is later. A chain of divisions such as #TOTAL/12/2 is meant as one and stays silent.
    fila("#FECHA>=01/02/2027", conComillas, {"#FECHA>=\"01/02/2027\"", "#TOTAL/12/2", "100/12/2020"});
    fila("#FECHA>=01/02/27", conComillas, {"#FECHA>=\"01/02/27\"", "#TOTAL*10/12/30"});
    fila("#FECHA>=2027/02/01", conComillas, {"#FECHA>=\"2027-02-01\"", "2000/12/30"});
    fila("#FECHA=1-2-2027", conComillas, {"2000-10-20"});
    fila("#FECHA=01.02.2027", conComillas, {"#TOTAL=1.2"});
    fila("#HORA>8:30", "las horas entre comillas", {"#HORA>\"8:30\"", "#HORA<=900"});
    fila("#TOTAL>1.000.000", "sin puntos de millares", {"#TOTAL>1000000"});
    // The comma separates arguments and does not begin decimals, so the number ends at 1.
    fila("#TOTAL*1,21", "los decimales con un punto", {"#TOTAL*1.21"});
    fila("round(#TOTAL*1,21,2)", "los decimales con un punto", {"round(#TOTAL*1.21,2)"});
    // After a number and before a sign % is read as a percentage. Between two values, as in
    // #EDAD%2, it gives the remainder.
    fila("#TOTAL*21%+5", "divida entre 100", {"#TOTAL*21/100+5", "#EDAD%2"});
    fila("#FECHA=2027", "hace falta una fecha", {"year(#FECHA)=2027", "#FECHA=0", "today()-#FECHA>30"});
    fila("#FECHA=month(today())", "hace falta una fecha",
         {"month(#FECHA)=month(today())", "now()-CUANDO>30", "between(#FECHA,20270101,20270131)"});
    fila("#FECHA>=\"1-2-2027\"", "Esa fecha no existe", {"#FECHA>=\"1/2/2027\"", "#FECHA=\"\""});
    // June has 30 days. A date that is put together from pieces, as in the formula beside it,
    // cannot be checked this way.
    fila("#FECHA=\"31/06/2027\"", "Esa fecha no existe", {"#FECHA>=\"01/01/\"+year(today())"});
    fila("#HORA=\"8.30\"", "Esa hora no existe", {"#HORA=\"8:30\"", "#HORA<\"9\""});
    // With the text on the left the two are compared as texts, and "31/12/2026" comes after nearly
    // any other day because of its 31. With the field on the left they are compared as dates.
    fila("\"31/12/2026\"<#FECHA", "letra a letra", {"#FECHA>\"31/12/2026\"", "\"A\"<#CIUDAD"});
    fila("#LLEGADA=\"15/01/2027\"", "toDate()", {"#LLEGADA>=\"15/01/2027\"", "#LLEGADA=\"15/01/2027 10:30\""});
    // The last day of a month is taken for the end of a period, of which all but the first moment
    // would be lost. With the 15th there is no such sign, and nothing is said.
    fila("#LLEGADA<=\"31/01/2027\"", "toDate()", {"#LLEGADA<=\"15/01/2027\"", "#LLEGADA<\"31/01/2027\""});
    fila("#FECHA-\"01/01/2027\"", "una fecha escrita", {"#FECHA-toDate(\"01/01/2027\")"});
    fila("\"15/01/2027\"+30", "una fecha escrita", {"toDate(\"15/01/2027\")+30", "\"15/01/2027\"+#CIUDAD"});
    fila("#FECHA+\"1 mes\"", "addMonths()", {"#FECHA+\"30\"", "\"\"+#FECHA+\" \"+#HORA"});
    fila("#HORA+1", "addTime()", {"#HORA+3600", "#FECHA+1"});
    // The difference of two hours is in seconds: 8 hours are 28800. Between days it is in days, so
    // today()-style differences with 8 are right.
    fila("#FIN-#HORA>8", "minutesBetween()", {"#FIN-#HORA>28800", "#FIN-#HORA>0", "#FECHA-today()>8"});
    // The point begins decimals, so 5.000 is five. TOTAL has two decimals and three zeros look
    // like thousands; KILOS has three, and there the number is written as the field shows it.
    fila("#TOTAL>5.000", "5.000 es 5", {"#TOTAL>5.00", "#KILOS>5.000", "#TOTAL*1.500", "#TOTAL>100*1.050"});
    // Here the comma gives round() its second argument: #TOTAL*0 is rounded to 21 decimals, and
    // the result is 0.
    fila("round(#TOTAL*0,21)", "La coma separa", {"round(#TOTAL*0.21,2)", "round(#TOTAL*1,2)"});
    fila("#TOTAL*\"1,21\"", "hace falta un número", {"#TOTAL*\"1.21\"", "#CIUDAD=\"1,21\""});
    fila("month(#FECHA)=\"enero\"", "hace falta un número", {"month(#FECHA)=\"1\"", "#TOTAL=\"\"", "#PAGADA=\"no\""});
    // As a number 08001 is 8001, and the text in CIUDAD keeps its zero. 28001 loses nothing, and
    // EDAD is a number itself.
    fila("#CIUDAD=08001", "los ceros de delante", {"#CIUDAD=\"08001\"", "#CIUDAD=28001", "#EDAD=08"});
    // A link holds the code of its record. For CLIENTE that is a number, never a name; PAGO is
    // joined by a text code such as T30, and DIA by a date, so those comparisons are right.
    fila("#CLIENTE=\"Bar La Estación\"", "#CLIENTE.NAME",
         {"#CLIENTE.NAME=\"Bar La Estación\"", "#CLIENTE=\"12\"", "#PAGO=\"T30\"", "#DIA=\"15/01/2027\""});
    fila("#CLIENTE<\"01/12/2026\"", "Siga hasta lo que quiere comparar",
         {"#CLIENTE<\"2000\"", "#PAGO<\"T30\"", "#DIA<\"15/01/2027\""});
    fila("#ANTERIOR>\"01/12/2026\"", "Siga hasta lo que quiere comparar", {"#ANTERIOR.FECHA>\"01/12/2026\""});
    // The first comparison gives 0 or 1, and both are below 65. With an EDAD of 10 the result is
    // 0<=65, which holds although 10 is too young.
    fila("18<=#EDAD<=65", "Escriba dos enteras", {"18<=#EDAD&#EDAD<=65", "(#TOTAL>0)=(#EDAD>0)"});
    // 5 stands alone behind the | and is not 0, so the condition holds for any EDAD. A field of
    // yes or no may stand there by itself.
    fila("#EDAD=4|5", "una comparación entera", {"#EDAD=4|#EDAD=5", "#PAGADA|1", "#EDAD=4|if(#PAGADA,2,0)"});
    // No city is A and B at once, so one of the two inequalities holds for each city. With & the
    // condition excludes both.
    fila("#CIUDAD!\"A\"|#CIUDAD!\"B\"", "se cumple siempre", {"#CIUDAD!\"A\"&#CIUDAD!\"B\"", "#CIUDAD!\"A\"|#EDAD!1"});
    // The same rule the other way round. Lists that overlap, or fields of two different customers,
    // can both be met.
    fila("#CIUDAD=\"A\"&#CIUDAD=\"B\"", "no se cumple nunca",
         {"#CIUDAD=\"A\"|#CIUDAD=\"B\"", "isOneOf(#CIUDAD,\"A\",\"B\")&isOneOf(#CIUDAD,\"B\",\"C\")",
          "#CLIENTE.CP=\"A\"&#PAGA.CP=\"B\""});
    fila("#CIUDAD&\" \"&#CLIENTE.NAME", "se unen con +", {"#CIUDAD+\" \"+#CLIENTE.NAME", "if(#CIUDAD,1,0)"});
    fila("\"#TOTAL\">5", "Un campo entre comillas", {"\"Total: #TOTAL\"", "#CIUDAD=\"#1\""});
    fila("isOneOf(#CIUDAD,\"Madrid, Sevilla\")", "entre sus comillas", {"isOneOf(#CIUDAD,\"Vitoria-Gasteiz\")"});
    // upper() gives capitals throughout, so its result cannot equal a word with small letters.
    fila("upper(#CIUDAD)=\"Madrid\"", "sameText()", {"upper(#CIUDAD)=\"MADRID\"", "#CIUDAD=\"Madrid\""});
}

void tst_errores_sin_efecto::whatIsWrittenAsOnPaper()
{
    // Made once, at the first row, and kept for the others because it is static: a second run
    // would add DIAS and PAPEL again. The table has a field of each type, and what is kept is one
    // line of a process over it.
    static ZCMapObjeto* const linea = [this] {
        Tabla dias(m_solucion.datos, "DIAS", "Días", "Día");
        // The code of DIAS is turned into a date, so the link DIA holds a date and may be compared
        // with one.
        SetTipoCampo(dias.Codigo("Día", gclNo, 4).Objeto(), tcFecha);
        Tabla tabla(m_solucion.datos, "PAPEL", "Papeles", "Papel");
        tabla.Codigo("Número", gclSiguiente, 4);
        tabla.Simple("FECHA", "Fecha", tcFecha);
        tabla.Simple("LLEGADA", "Llegada", tcTiempo);
        tabla.Simple("HORA", "Hora", tcHora);
        tabla.Simple("FIN", "Fin", tcHora);
        tabla.Simple("PAGADA", "Pagada", tcBooleano);
        tabla.Numero("TOTAL", "Total", 8, 2);
        tabla.Numero("KILOS", "Kilos", 8, 3);
        tabla.Numero("EDAD", "Edad", 3);
        tabla.Texto("CIUDAD", "Ciudad", 30);
        tabla.Enlace("CLIENTE", "Cliente", "CLIENTES");
        tabla.Enlace("PAGA", "Paga", "CLIENTES");
        tabla.Enlace("PAGO", "Forma de pago", "FORMAS_PAGO");
        tabla.Enlace("DIA", "Día", "DIAS");
        // A link to the neighbouring record. It is nothing that can be compared itself; a
        // condition has to go on to one of its fields.
        SetTipoCampoPuntero(Nuevo(tabla.Objeto(), moCampo, "ANTERIOR", "Anterior"), cpHermanoContiguo);
        ZCMapObjeto* proceso = Nuevo(m_solucion.aplicacion, moProceso, "PAPEL", "Papel", tabla.Objeto());
        SetTipoOrigenProceso(proceso, odFicha);
        PonVariable(proceso, "CUANDO", tvAlfabetico);
        PonPasos(proceso, {{ciIf, {"1"}, {{ciMensaje, {"1", "0"}, {}}}}});
        // The outer line, the one with the condition, is the first of the process. Its first
        // parameter is the formula that GetErrorDe() replaces.
        return proceso->GetSubcaja(moInstruccion)->first();
    }();
    QFETCH(QString, mal);
    QFETCH(QString, di);
    QFETCH(QStringList, bien);
    const QString error = GetErrorDe(linea, mal);
    QVERIFY2(error.contains(di), qPrintable(error));
    // The message is put behind the formula before comparing. If a sound formula raises an error,
    // the failure shows both at once.
    for (const QString& formula : bien)
        QCOMPARE(formula + GetErrorDe(linea, formula), formula);
}

void tst_errores_sin_efecto::aLimitIsComparedWithItsField()
{
    ZCMapObjeto* busqueda =
        Nuevo(m_solucion.aplicacion, moBusqueda, "DEL_MES", "Del mes", Busca(m_solucion.datos, moTabla, "FACTURAS"));
    ZCMapObjeto* componente = Nuevo(busqueda, moComponenteBusqueda, "UNO", "Uno");
    SetIndiceComponenteBusqueda(componente, Id("FECHA"));
    SetModoComponenteBusqueda(componente, busEntreLimites);
    // The same component is used again with another first limit each time, and the last one is
    // sound throughout. The filter keeps the messages that name DEL_MES, since errors of earlier
    // tests are still in the solution.
    const auto errores = [&](const char* desde) {
        SetFormulasLimiteInicialComponenteBusqueda(componente, {Formula(desde)});
        SetFormulasLimiteFinalComponenteBusqueda(componente, {Formula("\"31/01/2027\"")});
        return ErroresSolucion(m_solucion).filter(QStringLiteral("DEL_MES")).join(QLatin1Char('\n'));
    };
    QCOMPARE(errores("\"01/01/2027\""), QString());
    // A limit has no comparison written in it, so it is the index that says what it is compared
    // with. FECHA makes a date of it, and the errors are those of a condition on a date.
    QVERIFY(errores("01/01/2027").contains(QStringLiteral("sin comillas")));
    QVERIFY(errores("2027").contains(QStringLiteral("hace falta una fecha")));
}

/// Its value may be missing on purpose: nobody knows whether it is to clear a date.
void tst_errores_sin_efecto::aLineWithoutItsVariableIsToldOnce()
{
    const QStringList antes = ErroresSolucion(m_solucion);
    Proceso(m_solucion.aplicacion, "SIN_VARIABLE", {{ciInterfazSetVariableLocal, {"LINEAS", "DESDE", ""}, {}}});
    const QStringList ahora = ErroresSolucion(m_solucion);
    // Exactly one more: the missing variable is told, and its empty value, the third parameter,
    // must not add a second message.
    QCOMPARE(ahora.size(), antes.size() + 1);
    QCOMPARE(ahora.filter(QStringLiteral("Variable inexistente: DESDE")).size(), 1);
}

/// An application with a list, but nothing in its menu. One that others inherit need not be opened by itself.
void tst_errores_sin_efecto::aMenuThatLeadsNowhere()
{
    ZCMapCaja* nueva = GetEstibador()->NewCajaAplicacion();
    nueva->SetIdentificador(QStringLiteral("nueva.zca"));
    // Through the inherited box the new application finds the tables, among them CLIENTES, on
    // which its list is made.
    nueva->AddCajaHeredada(m_solucion.datos);
    ZCMapObjeto* marco = mapwizard_createMarcoEstandar(nueva, QStringLiteral("Nueva"));
    // Looks at the new application together with the data instead of m_solucion, and keeps the
    // messages that name AUTOEXEC.
    const auto errores = [&] { return ErroresSolucion({m_solucion.datos, nueva}).filter(QStringLiteral("AUTOEXEC")); };
    // Three steps show when it is told: without a list there is nothing to reach and nothing is
    // said, with a list and an empty menu there is one error, and with one entry in the menu it is
    // gone.
    QCOMPARE(errores(), QStringList());
    Nuevo(nueva, moRejilla, "LISTA", "Lista", Busca(nueva, moTabla, "CLIENTES"));
    QCOMPARE(errores().size(), 1);
    ZCMapObjeto* accion = Nuevo(nueva, moAction, "ABRE", "Abre");
    // GetMenuMarco() gives the identifier of the frame's menu and not the object, so the menu is
    // fetched through the Estibador.
    Lanzador(GetEstibador()->GetObjeto(moMenu, GetMenuMarco(marco)), "ABRE");
    QCOMPARE(errores(), QStringList());
    delete accion;
}

// Gives the program a main() with a QCoreApplication, so no display is needed. The .moc include
// behind it is required because the class with Q_OBJECT is defined in this .cpp.
QTEST_GUILESS_MAIN(tst_errores_sin_efecto)
#include "tst_errores_sin_efecto.moc"
