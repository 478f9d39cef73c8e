/*
 * Checks with Qt Test that sorting, calculated fields and moments in time come out alike in the
 * client, on the server, in scripts, in grids and on paper. initTestCase lets the Pon functions
 * add their objects to the sample solution, starts everything, adds the customers and keeps their
 * expected order in m_nombres. The tests later find those objects by id, so an id changed in a Pon
 * function must change in its test too. Orders are compared as lists of names, taken from record
 * numbers or from the text of a PDF. For the lots, Usos gathers every use of a stored field and of
 * its calculated twin, and the two collections must match. Messages gather in m_mensajes, which
 * several tests require to be empty.
 */
#include "basegui/grid/Grid.h"
#include "basegui/models/ZCFootView.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "core/formula/TextosFormula.h"
#include "core/kinds/AgrupamientoInforme.h"
#include "core/kinds/Funcion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TitanCol.h"
#include "core/model/ZCBankDir.h"
#include "examples/ribera/Impresos.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Solucion.h"
#include "tests/clientgui/reports/BancoInformes.h"

#include <QHeaderView>

#include <algorithm>

/// A thousand customers of the sample solution, whose server is in another time zone. Their order, what is calculated
/// with them and when something was are the same wherever it is done.
class tst_igual_en_todas_partes : public QObject, private BancoInformes
{
    Q_OBJECT
private slots:
    void initTestCase();
    void todosOrdenanIgual_data();
    void todosOrdenanIgual();
    void trasUnEnlaceVacio();
    void loCalculadoComoLoGuardado_data();
    void loCalculadoComoLoGuardado();
    void unMomentoEsElMismo();
    void cleanupTestCase() { Termina(); }

    // Qt Test runs only slots without parameters, so this one is not taken for a test. Nothing
    // here clears the list, so one message also fails the later checks that want it empty.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // EnCliente and EnServidor both go through DeProceso and need the id of a process; the other
    // three have a function of their own and ignore it.
    enum EDonde { Cabecera, RejillaAvanzada, Impreso, EnCliente, EnServidor };
    /// Names that differ in capitals and accents alone may stand in any order.
    static QStringList Plegados(const QStringList& nombres)
    {
        QStringList plegados;
        for (const QString& nombre : nombres)
            plegados << Plegado(nombre);
        return plegados;
    }
    // Keeps the order of the list. A record number that is not in m_porNumero gives an empty name,
    // so a foreign record shows up as a difference.
    QStringList Nombres(const ZCTabladir& lista) const
    {
        QStringList nombres;
        for (const quint32 n : lista.GetDirs())
            nombres << m_porNumero.value(n);
        return nombres;
    }
    // Needs a grid already opened by Abre. The click goes to the viewport, which is what receives
    // the mouse in a Qt scroll area, 10 pixels inside the left edge of the section and halfway
    // down.
    void PulsaCabecera(int columna)
    {
        QHeaderView* cabecera = m_tabla->horizontalHeader();
        QTest::mouseClick(cabecera->viewport(), Qt::LeftButton, {},
                          {cabecera->sectionViewportPosition(columna) + 10, cabecera->height() / 2});
    }
    QStringList PorCabecera();
    QStringList EnRejillaAvanzada();
    QStringList EnImpreso();
    /// Runs it; null when it says no.
    std::unique_ptr<ZCProcesadorSinOrigenClient> Ejecuta(const QString& proceso, bool enServidor = false);
    // Gives the names in the list that the process puts out; a process that fails, or puts out
    // something other than a list, gives none and so fails the comparison.
    QStringList DeProceso(const QString& id, bool enServidor);
    /// What each part of the program makes of a field of the lots.
    QStringList Usos(const QByteArray& campo);

    // From record number to name, filled once in initTestCase; lists only hold the numbers.
    QHash<quint32, QString> m_porNumero;
    QStringList m_nombres; ///< in their order
};

/// Each puts all customers in order, whom it finds by their codes.
static void PonOrdenes(const Solucion& solucion)
{
    ZCMapCaja* caja = solucion.aplicacion;
    const ZCMapObjeto* clientes = Busca(caja, moTabla, "CLIENTES");
    const auto proceso = [&](const char* id) {
        ZCMapObjeto* objeto = Nuevo(caja, moProceso, id, "Clientes por nombre");
        SetTablaDestinoProceso(objeto, clientes->GetFullID());
        SetTipoDestinoProceso(objeto, odLista);
        return objeto;
    };
    // The list is loaded by ID first, so the order by name can only come from the sorting step.
    // Sorting and output are nested in the loading step because they act on the list it loads.
    PonPasos(proceso("ORDENA"),
             {{ciCargarLista, {"CLIENTES", "ID"}, {{ciOrdenarLista, {"#NAME"}, {}}, {ciAddListaSalida, {}, {}}}}});
    // The same work as ORDENA, done by a script. The file is kept in the bank of the solution, and
    // the path given to the process below must end in the same file name.
    caja->GetBank()
        .NewItemFile("ordena.js")
        ->SetContenido("theRegisterListOut.load('ID', []); theRegisterListOut.sort('NAME');");
    ZCMapObjeto* guion = proceso("ORDENA_GUION");
    SetLenguajeProceso(guion, 1);
    SetPathFileScriptProceso(guion, "(CurrentProject)/ordena.js");

    // NAME is the only column of this grid, which is why EnRejillaAvanzada sorts by column 0.
    ZCMapObjeto* nombre =
        Nuevo(Nuevo(caja, moTitanGrid, "CLIENTES", "Clientes", clientes), moTitanCol, "NAME", "Nombre");
    SetContenidoCuerpoTitanCol(nombre, Formula("#NAME"));

    ZCMapObjeto* informe = NuevoInforme(caja, "CLIENTES", "Clientes", "CLIENTES");
    SetCampoAgrupamientoInforme(Nuevo(informe, moAgrupamientoInforme, "NAME", "Nombre"), Formula("#NAME"));
    // The id of the group ties this heading to it. EnImpreso tells headings from records by the
    // text "De: ", so both places must agree on it.
    Seccion(informe, secCabeceraDeAgrupamiento, 18, "", "NAME").Texto("\"De: \"+#NAME", 0, 0, 700);
    Seccion(informe, secDetalle, 18).Texto("#NAME", 0, 0, 700);
}

// Used by the trigger, the column and a filter, so that all three calculate from one text. With a
// balance of 0 and 15 hours it gives 20.
const char* const cuenta = "#CLIENTE.SALDO+#HORAS+5";

/// Works may have a customer. A trigger keeps what the list calculates.
static void PonObras(const Solucion& solucion)
{
    Tabla obras(solucion.datos, "OBRAS", "Obras", "Obra");
    obras.Codigo("Número", gclSiguiente, 4);
    obras.Enlace("CLIENTE", "Cliente", "CLIENTES");
    obras.Numero("HORAS", "Horas", 4);
    obras.Numero("CUENTA", "Cuenta", 6, 0, true);
    obras.Indice("ID", "Número", tiClaveUnica, {"ID"});
    obras.Disparador(trgAltaAnterior, {{ciModificarCampo, {"CUENTA", cuenta}, {}}});
    ZCMapObjeto* rejilla = Nuevo(solucion.aplicacion, moRejilla, "OBRAS", "Obras", obras.Objeto());
    // The tests sort by clicking on the heading, so the grid has to show one.
    SetModoVerCabecerasRejilla(rejilla, cabHorizontal);
    SetPieActivoRejilla(rejilla, true);
    for (const char* formula : {cuenta, "#CLIENTE.SALDO"}) {
        // This compares pointers, not text. It holds because the list being walked contains the
        // very pointer cuenta.
        ZCMapObjeto* columna = Nuevo(rejilla, moColumna, formula == cuenta ? "CUENTA" : "SALDO", "Columna");
        SetContenidoCuerpoColumna(columna, Formula(formula));
        SetDecimalesColumna(columna, ZCFormula("0"));
        // The footer adds up what the column shows, which trasUnEnlaceVacio expects to be 28 for
        // rows of 20 and 8.
        SetTipoContenidoPieColumna(columna, pieSuma);
    }
}

/// Calculated fields, each with a stored one of its type that holds the same, and what is asked of both.
const struct
{
    const char* id;
    EMITipoCampo tipo;
    // Each calculation comes twice, once as a plain formula and once as JavaScript behind its
    // mark. For a lot "L2015", right(#LOTE,4) and substr(1) both leave 2015, as long as the lot is
    // one letter and four digits.
    const char* formula;
    const char* guardado;
    // %1 stands for the calculated field or its stored twin, so both get the same question. With
    // ANO_G the last one becomes #ANO_G+5<2022, which the years 2012 to 2016 meet.
    const char* pregunta;
} calculados[] = {
    {"DIA_DE", tcFormulaFecha, "#MOMENTO", "DIA_G", "#%1+5<#DIA"},
    {"DIA_JS", tcFormulaFecha, "/*JAVASCRIPT*/theRegister.fieldToDateTime(\"MOMENTO\")", "DIA_G", "#%1+5<#DIA"},
    {"HORA_DE", tcFormulaTiempo, "#MOMENTO", "MOMENTO", "#%1+86400<#DIA"},
    {"HORA_JS", tcFormulaTiempo, "/*JAVASCRIPT*/theRegister.fieldToDateTime(\"MOMENTO\")", "MOMENTO", "#%1+86400<#DIA"},
    {"ANO_DE", tcFormulaNumerica, "right(#LOTE,4)", "ANO_G", "#%1+5<2022"},
    {"ANO_JS", tcFormulaNumerica, "/*JAVASCRIPT*/theRegister.fieldToString(\"LOTE\").substr(1)", "ANO_G",
     "#%1+5<2022"}};

static void PonLotes(const Solucion& solucion)
{
    Tabla lotes(solucion.datos, "LOTES", "Lotes", "Lote");
    lotes.Codigo("Número", gclSiguiente, 4);
    lotes.Simple("DIA", "Día", tcFecha);
    lotes.Simple("MOMENTO", "Momento", tcTiempo);
    lotes.Texto("LOTE", "Lote", 8);
    lotes.Simple("DIA_G", "Día", tcFecha);
    lotes.Numero("ANO_G", "Año", 4);
    lotes.Indice("ID", "Número", tiClaveUnica, {"ID"});
    ZCMapCaja* caja = solucion.aplicacion;
    ZCMapObjeto* rejilla = Nuevo(caja, moRejilla, "LOTES", "Lotes", lotes.Objeto());
    SetModoVerCabecerasRejilla(rejilla, cabHorizontal);
    // Makes a column, a process and a report that use one field. The column takes the name of the
    // field, and the process and the report take that name behind "USA_", which is how Usos finds
    // them.
    const auto usa = [&](const char* campo, const char* pregunta) {
        const QByteArray ruta = '#' + QByteArray(campo), id = "USA_" + QByteArray(campo);
        // A stored field serves two calculated ones, as DIA_G does for DIA_DE and DIA_JS, so it
        // comes by twice and its objects must be made only once.
        if (caja->GetObjeto(moProceso, Id(id.constData())))
            return;
        SetContenidoCuerpoColumna(Nuevo(rejilla, moColumna, campo, "Columna"), Formula(ruta.constData()));
        ZCMapObjeto* proceso = Nuevo(caja, moProceso, id.constData(), "Usa un campo");
        SetTablaDestinoProceso(proceso, lotes.Objeto()->GetFullID());
        SetTipoDestinoProceso(proceso, odLista);
        // T collects the field plus 5 for each lot, separated by spaces. The text therefore shows
        // both the result of the sum and the order in which the lots were walked.
        const QByteArray cuenta = "T+\" \"+(" + ruta + "+5)", cuales = QByteArray(pregunta).replace("%1", campo);
        // Filters, sorts and then walks the list, so that the field is used in a condition, as a
        // sorting key and in a sum. The process leaves two results: the list as output and T as
        // its return value.
        PonPasos(proceso, {{ciCargarLista,
                            {"LOTES", "ID"},
                            {{ciFiltrarLista, {cuales.constData()}, {}},
                             {ciOrdenarLista, {ruta.constData()}, {}},
                             {ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"T", cuenta.constData()}, {}}}},
                             {ciAddListaSalida, {}, {}}}},
                           {ciSetDatoRetornoProceso, {"T"}, {}}});
        ZCMapObjeto* informe = NuevoInforme(caja, id.constData(), "Lotes", "LOTES");
        SetCampoAgrupamientoInforme(Nuevo(informe, moAgrupamientoInforme, "GRUPO", "Grupo"), Formula(ruta.constData()));
        Seccion(informe, secCabeceraDeAgrupamiento, 18, "", "GRUPO").Texto("\"De: \"+" + ruta, 0, 0, 700);
        Seccion(informe, secDetalle, 18).Texto("#ID", 0, 0, 700);
    };
    // The stored twin is put to the same uses as the calculated field, to have something to
    // compare with.
    for (const auto& uno : calculados) {
        lotes.Calculado(uno.id, "Calculado", uno.tipo, uno.formula);
        usa(uno.id, uno.pregunta);
        usa(uno.guardado, uno.pregunta);
    }
}

/// What the clock of the server says at a moment, and the moment itself.
static void PonMomentos(const Solucion& solucion)
{
    ZCMapCaja* caja = solucion.aplicacion;
    // Writing a moment as text depends on the time zone of whoever does it, so this text gives
    // away where it was calculated.
    const char* const alli = "formatDate(CUANDO,\"yyyy-MM-dd hh:mm\")";
    const auto nuevo = [&](EMITipoMapObjeto kind, const char* id) {
        ZCMapObjeto* objeto = Nuevo(caja, kind, id, "Momento");
        PonVariable(objeto, "CUANDO", tvTiempo);
        return objeto;
    };
    // Both functions take CUANDO as their parameter: ALLI returns it written out as text, MOMENTO
    // returns it as it came.
    for (const auto& [id, resultado] : {std::pair("ALLI", alli), std::pair("MOMENTO", "CUANDO")}) {
        ZCMapObjeto* funcion = nuevo(moFuncion, id);
        SetIdVariablesFuncion(funcion, {Id("CUANDO")});
        funcion->SetEstilos(eoEjecutableEnRemoto);
        PonPasos(funcion, {{ciSetDatoRetornoProceso, {resultado}, {}}});
    }
    ZCMapObjeto* proceso = nuevo(moProceso, "MOMENTO");
    PonVariable(proceso, "VUELTA", tvTiempo);
    PonPasos(proceso, {{ciSetVariableLocal, {"ALLI", alli}, {}}, {ciSetVariableLocal, {"VUELTA", "CUANDO"}, {}}});
    // The script runs where it is called and sends the process MOMENTO to the server itself.
    // Months count from 0 in JavaScript, so 6 is July. The last expression is what the script
    // returns: the text written on the server, then the hour that the script reads from the
    // returned moment.
    caja->GetBank()
        .NewItemFile("momento.js")
        ->SetContenido("importClass('ZProcess'); var p = new ZProcess(theRoot); p.setProcess('ribera.zca/MOMENTO');"
                       "p.setVar('CUANDO', new Date(2026, 6, 1, 12)); p.exec(ZProcess.RunInServer);"
                       "p.varToString('ALLI') + ', ' + p.varToDateTime('VUELTA').getHours();");
    ZCMapObjeto* guion = nuevo(moProceso, "MOMENTO_GUION");
    SetLenguajeProceso(guion, 1);
    SetPathFileScriptProceso(guion, "(CurrentProject)/momento.js");
}

void tst_igual_en_todas_partes::initTestCase()
{
    // The server inherits the environment when it starts. The old zone is kept so that the client
    // can go on with it.
    const QByteArray zona = qgetenv("TZ");
    qputenv("TZ", "UTC"); // for the server alone, which starts now
    const QString motivo = Arranca(this, [](const Solucion& solucion) {
        PonOrdenes(solucion);
        PonObras(solucion);
        PonLotes(solucion);
        PonMomentos(solucion);
    });
    // Put back before the check, because QVERIFY2 leaves the function when it fails.
    qputenv("TZ", zona);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // Capitals, accents, Ñ, Ç and digits are where ways of sorting part. Spanish puts Ñ behind all
    // of N while English mixes them, and 10 stands before 2 by its digits but behind it by its
    // value.
    const QStringList comienzos{"Comunidad de propietarios ",
                                "COMUNIDAD DE PROPIETARIOS ",
                                "Bar ",
                                "BAR ",
                                "Álvarez ",
                                "Alvarez ",
                                "Azcona ",
                                "Ñandú ",
                                "Nadal ",
                                "Núñez ",
                                "Çelik ",
                                "3 "};
    const QStringList finales{"Zurita", "Arana", "Ángel", "Ñoño", "nogal", "Olmo", "10", "2"};
    // Steps 7 and 5 share no factor with 12 and 8, so all beginnings and endings occur, and the
    // pairs repeat every 24 names. Only every third name gets its number, so the others return: 1
    // and 25 are both "Ñandú Olmo", while 3 is "Núñez 2 3".
    for (int i = 0; i < 1000; ++i) {
        Ficha cliente = m_otro->Nueva("CLIENTES");
        cliente.Pon("NAME", comienzos.at(i * 7 % comienzos.size()) + finales.at(i * 5 % finales.size()) +
                                (i % 3 ? QString() : ' ' + QString::number(i)));
        m_otro->Agrega(cliente);
    }
    m_otro->Confirma();
    // Read back instead of kept from the loop, since the record numbers are needed and the sample
    // has customers of its own, as the check for more than 1000 confirms.
    for (Ficha& ficha : m_otro->Lee("CLIENTES", "ID")) {
        m_nombres << ficha.Texto("NAME");
        m_porNumero.insert(ficha.GetRegistro().GetDir(), m_nombres.last());
    }
    QVERIFY(m_nombres.size() > 1000);
    // Stable, so names that MenorEnOrden holds equal stay in the order of their ID.
    std::stable_sort(m_nombres.begin(), m_nombres.end(), MenorEnOrden);
}

QStringList tst_igual_en_todas_partes::PorCabecera()
{
    Abre("CLIENTES", "CLIENTES", "ID");
    PulsaCabecera(1);
    return Nombres(m_rejilla->GetLista()->GetTabladir());
}

QStringList tst_igual_en_todas_partes::EnRejillaAvanzada()
{
    // Kept in the order of ID. The rows of the grid are translated through it after sorting, so it
    // must stay as it was handed to the processor.
    const ZCTabladir lista = Lista("CLIENTES", "ID")->GetTabladir();
    auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha("CLIENTES").release());
    ZCIdentificadorRef id;
    id.Componer("ribera.zca", ZCIdentificadorPrimario("CLIENTES"));
    procesador->InitObjetoMain(GetEstibador()->GetObjeto(moTitanGrid, id));
    procesador->SetTabladir(lista);
    ZCPVControlTitanGrid rejilla(nullptr);
    if (!rejilla.InitProcesador(procesador))
        return {};
    rejilla.show();
    Qtitan::GridTableView* vista = rejilla.findChild<Qtitan::Grid*>()->rootView();
    Qtitan::GridSortColumnRules reglas;
    reglas.Pon({0, Qt::AscendingOrder});
    vista->modelController()->setSortRules(reglas);
    QStringList nombres;
    // The view is walked in the order it shows, and modelRowIndex leads from each row back to its
    // place in lista. The loop ends at the first index without a row.
    for (int i = 0; const Qtitan::GridRow* fila = vista->getRow(i); ++i)
        nombres << m_porNumero.value(lista.at(unsigned(fila->modelRowIndex())));
    return nombres;
}

/// A group for each name, and all records in them.
QStringList tst_igual_en_todas_partes::EnImpreso()
{
    const QString ruta = Ruta("clientes.pdf");
    if (!EnPdf("CLIENTES", *Lista("CLIENTES", "ID"), ruta))
        return {};
    QStringList nombres, grupos;
    // Form feeds between pages are removed first; one left before a heading would hide its "De: "
    // and put it among the names.
    for (const QString& linea : Texto(ruta).remove('\f').split('\n', Qt::SkipEmptyParts))
        (linea.startsWith("De: ") ? grupos : nombres) << linea.trimmed();
    QStringList distintos = nombres;
    return grupos.size() == distintos.removeDuplicates() ? QStringList{"groups"} : nombres;
}

// The processor is handed back after the run because its return value and its output are still
// inside; the caller takes them from there.
std::unique_ptr<ZCProcesadorSinOrigenClient> tst_igual_en_todas_partes::Ejecuta(const QString& id, bool enServidor)
{
    const ZCMapObjeto* proceso = Busca(GetEstibador()->GetCaja("ribera.zca"), moProceso, qPrintable(id));
    auto procesador = std::make_unique<ZCProcesadorSinOrigenClient>(m_cliente->GetRaiz(), proceso);
    const bool bien = enServidor ? procesador->EjecutarProcesoPlano3(proceso, false)
                                 : procesador->EjecutarProceso(proceso, nullptr, nullptr);
    return bien ? std::move(procesador) : nullptr;
}

QStringList tst_igual_en_todas_partes::DeProceso(const QString& id, bool enServidor)
{
    const auto procesador = Ejecuta(id, enServidor);
    const std::unique_ptr<ZCProcesador> salida = procesador ? procesador->TomaSalida() : nullptr;
    const auto* lista = qobject_cast<ZCProcesadorLista*>(salida.get());
    return lista ? Nombres(lista->GetTabladir()) : QStringList();
}

void tst_igual_en_todas_partes::todosOrdenanIgual_data()
{
    QTest::addColumn<QLocale>("idioma");
    QTest::addColumn<int>("donde");
    QTest::addColumn<QString>("proceso");
    QTest::addColumn<bool>("exacto");
    // The whole set is repeated in both languages, as the language of the user must not change the
    // order.
    for (const QLocale& idioma : {QLocale("es_ES"), QLocale("en_US")}) {
        const auto fila = [&](const char* nombre, EDonde donde, const char* proceso, bool exacto = true) {
            QTest::addRow("%s, %s", nombre, qPrintable(idioma.name()))
                << idioma << int(donde) << QString(proceso) << exacto;
        };
        // The last argument is false where names that fold to the same text may swap places, here
        // and in the advanced grid.
        fila("as the list opens", EnCliente, "TODOS_LOS_CLIENTES", false);
        fila("a click on the heading", Cabecera, "");
        fila("a process in the client", EnCliente, "ORDENA");
        fila("a process on the server", EnServidor, "ORDENA");
        fila("a script in the client", EnCliente, "ORDENA_GUION");
        fila("a script on the server", EnServidor, "ORDENA_GUION");
        fila("the advanced grid", RejillaAvanzada, "", false);
        fila("a report in groups", Impreso, "");
    }
}

void tst_igual_en_todas_partes::todosOrdenanIgual()
{
    QFETCH(QLocale, idioma);
    QFETCH(int, donde);
    QFETCH(QString, proceso);
    QFETCH(bool, exacto);
    // Nothing here puts the default back, so the language of the last row also holds for the tests
    // that follow.
    QLocale::setDefault(idioma);
    const QStringList nombres = donde == Cabecera          ? PorCabecera()
                                : donde == RejillaAvanzada ? EnRejillaAvanzada()
                                : donde == Impreso         ? EnImpreso()
                                                           : DeProceso(proceso, donde == EnServidor);
    // Looked at before the names, so that a failure shows the message that explains it and not a
    // long difference of lists.
    QCOMPARE(m_mensajes, QStringList());
    QCOMPARE(Plegados(nombres), Plegados(m_nombres));
    if (exacto)
        QCOMPARE(nombres, m_nombres);
}

void tst_igual_en_todas_partes::trasUnEnlaceVacio()
{
    // A customer who has bought nothing, and none. By its digits the second would be 35, behind the first.
    const std::pair<QString, int> obras[] = {{m_otro->Lee("CLIENTES", "ID").last().Texto("ID"), 15}, {QString(), 3}};
    // The trigger has to count a missing customer as a balance of 0: 0+15+5 gives 20 for the first
    // work and 0+3+5 gives 8 for the second.
    for (const auto& [cliente, horas] : obras) {
        Ficha obra = m_otro->Nueva("OBRAS");
        m_otro->Agrega(obra.Pon("CLIENTE", cliente).Pon("HORAS", horas));
        QCOMPARE(m_otro->LeeUna("OBRAS", "ID", obra.Texto("ID")).Texto("CUENTA"), QString::number(horas + 5));
    }
    m_otro->Confirma();
    Abre("OBRAS", "OBRAS", "ID");
    PulsaCabecera(0);
    QTRY_VERIFY(EstaCompleta());
    // After the click, 8 stands before 20, so the column sorts by value. The balance reads "0" for
    // a customer who has bought nothing and stays blank where there is no customer.
    QCOMPARE(Textos(0), QStringList({"8", ""}));
    QCOMPARE(Textos(1), QStringList({"20", "0"}));
    QCOMPARE(m_rejilla->findChild<ZCFootView*>()->model()->headerData(0, Qt::Horizontal).toString(), QString("28"));
    ZCProcesadorLista& lista = *m_rejilla->GetLista();
    // In a condition the blank balance does count as 0, so both works remain. The second filter
    // then calculates the sum again and keeps only the work without a customer.
    QVERIFY(lista.Filtrar(ZCFormula("#CLIENTE.SALDO=0"), false, nullptr));
    QCOMPARE(lista.GetTabladir().count(), 2U);
    QVERIFY(lista.Filtrar(ZCFormula(QString(cuenta) + "=8"), false, nullptr));
    QCOMPARE(lista.GetTabladir().count(), 1U);
}

void tst_igual_en_todas_partes::loCalculadoComoLoGuardado_data()
{
    QTest::addColumn<QByteArray>("calculado");
    QTest::addColumn<QByteArray>("guardado");
    for (const auto& uno : calculados)
        QTest::newRow(uno.id) << QByteArray(uno.id) << QByteArray(uno.guardado);
    // Qt Test calls this function once, before the first row, so the eight lots are added a single
    // time. The first has no moment, to try the empty value too. Multiplying by 3 or 5 modulo 8
    // gives each lot a different year, out of step with the order of ID; the years of LOTE run
    // 2012, 2015, 2018, 2013 and so on.
    for (int i = 0; i < 8; ++i) {
        const QDate dia(2015 + i * 3 % 8, 1 + i, 20);
        const QDateTime momento = i ? QDateTime(QDate(2014 + i * 5 % 8, 12 - i, 18), QTime(7 + i, 30)) : QDateTime();
        Ficha lote = m_otro->Nueva("LOTES");
        lote.Pon("DIA", dia).Pon("MOMENTO", momento).Pon("DIA_G", momento.date());
        lote.Pon("LOTE", 'L' + QString::number(2012 + i * 3 % 8)).Pon("ANO_G", 2012 + i * 3 % 8);
        m_otro->Agrega(lote);
    }
    m_otro->Confirma();
}

// Returns eight entries: text and list of the process in the client, the same two from the server,
// the filtered list, the text of the report, the texts of the column and the list sorted in the
// window. A process or report that fails adds nothing, so the count drops.
QStringList tst_igual_en_todas_partes::Usos(const QByteArray& campo)
{
    const auto fichas = [](const ZCProcesador* procesador) {
        QStringList numeros;
        if (const auto* lista = qobject_cast<const ZCProcesadorLista*>(procesador))
            for (const quint32 n : lista->GetTabladir().GetDirs())
                numeros << QString::number(n);
        return numeros.join(' ');
    };
    QStringList usos;
    for (const bool enServidor : {false, true})
        if (const auto procesador = Ejecuta("USA_" + campo, enServidor))
            usos << procesador->m_datoRetorno.GetTexto() << fichas(procesador->TomaSalida().get());
    const auto lista = Lista("LOTES", "ID");
    // The field must be in the table, as the result is used directly. The first match is enough
    // for a stored field, because the rows that share it ask the same question.
    const auto cual = std::find_if(std::begin(calculados), std::end(calculados),
                                   [&](const auto& uno) { return campo == uno.id || campo == uno.guardado; });
    lista->Filtrar(ZCFormula(QString(cual->pregunta).arg(QString(campo))), false, nullptr);
    usos << fichas(lista.get());
    const QString ruta = Ruta("lotes.pdf");
    if (EnPdf(("USA_" + campo).constData(), *Lista("LOTES", "ID"), ruta))
        usos << BancoInformes::Texto(ruta);
    Abre("LOTES", "LOTES", "ID");
    const ZCMapObjeto* rejilla = Busca(GetEstibador()->GetCaja("ribera.zca"), moRejilla, "LOTES");
    const int columna = rejilla->LocalizaIdObjeto(moColumna, ZCIdentificadorPrimario(campo));
    PulsaCabecera(columna);
    QStringList textos;
    // A cell with "..." is still waiting for its value, so the column is read again from the start
    // until none is left. If time runs out, the entry is empty instead of half read.
    const bool completa = QTest::qWaitFor([&] {
        textos.clear();
        for (int fila = 0; fila < m_tabla->model()->rowCount(); ++fila)
            textos << BancoRejillas::Texto(fila, columna);
        return !textos.contains("...");
    });
    usos << (completa ? textos.join('|') : QString());
    return usos << fichas(m_rejilla->GetLista());
}

/// A process here and there, a filter, groups on paper and a list in a window.
void tst_igual_en_todas_partes::loCalculadoComoLoGuardado()
{
    QFETCH(QByteArray, calculado);
    QFETCH(QByteArray, guardado);
    const QStringList usos = Usos(guardado);
    QCOMPARE(usos.size(), 8);
    // The numbers of all eight lots, with one digit each, take 15 characters, and two take 3. The
    // question must therefore pick more than two lots but not all, or agreeing on the answer would
    // prove little.
    QVERIFY(usos.at(1).size() > 3 && usos.at(1).size() < 15);
    QCOMPARE(Usos(calculado), usos);
    QCOMPARE(m_mensajes, QStringList());
}

void tst_igual_en_todas_partes::unMomentoEsElMismo()
{
    // Noon on the clock of the client. The 10:00 expected from the server, which runs in UTC,
    // requires the tests to run in a zone two hours ahead of it in July, such as that of mainland
    // Spain.
    const QDateTime aqui(QDate(2026, 7, 1), QTime(12, 0));
    const Acceso& acceso = m_ribera->GetAcceso();
    // The leading colons call the free function, which the member of the same name would otherwise
    // hide.
    QCOMPARE(::Ejecuta(acceso, "ALLI", {aqui}).GetTexto(), QString("2026-07-01 10:00"));
    QCOMPARE(::Ejecuta(acceso, "MOMENTO", {aqui}).GetTiempo(), aqui);
    // Started in the client; only the process inside the script goes to the server. Hence the two
    // hours in the expected text: 10:00 as written there, 12 as read here.
    const auto guion = Ejecuta("MOMENTO_GUION");
    QCOMPARE(m_mensajes, QStringList());
    QVERIFY(guion);
    QCOMPARE(guion->m_datoRetorno.GetTexto(), QString("2026-07-01 10:00, 12"));
}

// Widgets need the application object that this macro creates. The moc file is included below
// because the class with Q_OBJECT is declared in a source file, not in a header.
QTEST_MAIN(tst_igual_en_todas_partes)
#include "tst_igual_en_todas_partes.moc"
