/*
 * Sorts the same customers by name in several ways, in grids, processes, scripts and a report, and
 * compares each result with one order worked out here with MenorEnOrden. PonOrdenes builds the
 * objects that do the sorting, and initTestCase makes the customers and the expected order. The
 * data function crosses the ways with two locales, and the test picks the helper for each row.
 * Most helpers get record numbers back and turn them into names through m_porNumero; the report is
 * read from its printed text.
 */
#include "basegui/grid/Grid.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "core/formula/TextosFormula.h"
#include "core/kinds/AgrupamientoInforme.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TitanCol.h"
#include "core/model/ZCBankDir.h"
#include "examples/ribera/Impresos.h"
#include "examples/ribera/Solucion.h"
#include "tests/clientgui/reports/BancoInformes.h"

#include <QHeaderView>

#include <algorithm>

/// A thousand customers of the sample solution: wherever they are sorted by their names, they stand in one order.
class tst_orden_de_nombres : public QObject, private BancoInformes
{
    Q_OBJECT
private slots:
    void initTestCase();
    void todosOrdenanIgual_data();
    void todosOrdenanIgual();
    void cleanupTestCase() { Termina(); }

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // Which way a row of data takes. The last two run a process, whose name goes with them; the
    // others leave that column empty. It travels as an int in the data table.
    enum EDonde { Cabecera, RejillaAvanzada, Impreso, EnCliente, EnServidor };
    /// Names that differ in capitals and accents alone may stand in any order.
    static QStringList Plegados(const QStringList& nombres)
    {
        QStringList plegados;
        for (const QString& nombre : nombres)
            plegados << Plegado(nombre);
        return plegados;
    }
    // A number that is not known gives an empty name, which then shows up in the comparison.
    QStringList Nombres(const ZCTabladir& lista) const
    {
        QStringList nombres;
        for (const quint32 n : lista.GetDirs())
            nombres << m_porNumero.value(n);
        return nombres;
    }
    QStringList PorCabecera();
    QStringList EnRejillaAvanzada();
    QStringList EnImpreso();
    QStringList DeProceso(const QString& id, bool enServidor);

    // By number of record, filled once by initTestCase and only read afterwards.
    QHash<quint32, QString> m_porNumero;
    QStringList m_nombres; ///< in their order
};

/// Each puts all customers in order, whom it finds by their codes.
static void PonOrdenes(const Solucion& solucion)
{
    ZCMapCaja* caja = solucion.aplicacion;
    const ZCMapObjeto* clientes = Busca(caja, moTabla, "CLIENTES");
    // A process without origin that gives out a list of customers, so it can be run with nothing
    // chosen. What it does is added by the caller.
    const auto proceso = [&](const char* id) {
        ZCMapObjeto* objeto = Nuevo(caja, moProceso, id, "Clientes por nombre");
        SetTablaDestinoProceso(objeto, clientes->GetFullID());
        SetTipoDestinoProceso(objeto, odLista);
        return objeto;
    };
    // The sorting and the output stand inside the loading, as steps of the list it brings. Loading
    // by code first means that the order by name can only come from the sorting.
    PonPasos(proceso("ORDENA"),
             {{ciCargarLista, {"CLIENTES", "ID"}, {{ciOrdenarLista, {"#NAME"}, {}}, {ciAddListaSalida, {}, {}}}}});
    // The same work as the steps above, but done by a script on the output list itself. The file
    // goes into the bank of the box, where the path given to the process below finds it.
    caja->GetBank()
        .NewItemFile("ordena.js")
        ->SetContenido("theRegisterListOut.load('ID', []); theRegisterListOut.sort('NAME');");
    ZCMapObjeto* guion = proceso("ORDENA_GUION");
    SetLenguajeProceso(guion, 1);
    SetPathFileScriptProceso(guion, "(CurrentProject)/ordena.js");

    // The name is the only column, hence number 0 in the sort rule that is set later.
    ZCMapObjeto* nombre =
        Nuevo(Nuevo(caja, moTitanGrid, "CLIENTES", "Clientes", clientes), moTitanCol, "NAME", "Nombre");
    SetContenidoCuerpoTitanCol(nombre, Formula("#NAME"));

    ZCMapObjeto* informe = NuevoInforme(caja, "CLIENTES", "Clientes", "CLIENTES");
    SetCampoAgrupamientoInforme(Nuevo(informe, moAgrupamientoInforme, "NAME", "Nombre"), Formula("#NAME"));
    // The "De: " before the name is what tells a group heading from a record when the printed text
    // is read back.
    Seccion(informe, secCabeceraDeAgrupamiento, 18, "", "NAME").Texto("\"De: \"+#NAME", 0, 0, 700);
    Seccion(informe, secDetalle, 18).Texto("#NAME", 0, 0, 700);
}

void tst_orden_de_nombres::initTestCase()
{
    const QString motivo = Arranca(this, PonOrdenes);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // Pairs that differ in capitals or accents alone, letters such as Ñ and Ç, and a digit. A sort
    // by the bare codes of the characters would put many of these elsewhere.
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
    for (int i = 0; i < 1000; ++i) {
        Ficha cliente = m_otro->Nueva("CLIENTES");
        // 7 has no factor in common with 12, nor 5 with 8, so all beginnings and endings get used,
        // and the pairs repeat after 24. Both i = 1 and i = 25 give "Ñandú Olmo", while multiples
        // of 3 get their number too, as in "Comunidad de propietarios Zurita 24". So there are
        // equal names as well as single ones.
        cliente.Pon("NAME", comienzos.at(i * 7 % comienzos.size()) + finales.at(i * 5 % finales.size()) +
                                (i % 3 ? QString() : ' ' + QString::number(i)));
        m_otro->Agrega(cliente);
    }
    m_otro->Confirma();
    // Reads all customers back, those of the sample included, which is why more than a thousand
    // are expected.
    for (Ficha& ficha : m_otro->Lee("CLIENTES", "ID")) {
        m_nombres << ficha.Texto("NAME");
        m_porNumero.insert(ficha.GetRegistro().GetDir(), m_nombres.last());
    }
    QVERIFY(m_nombres.size() > 1000);
    // Starts from the order of the codes and is stable, so names that compare as equal stay in
    // that order.
    std::stable_sort(m_nombres.begin(), m_nombres.end(), MenorEnOrden);
}

// Opens the list by code, so that the click has something to change, and clicks 10 pixels inside
// column 1, at half the height of the heading. The click goes to the viewport, which is what
// receives the mouse in a header view. The order is read from the list behind the grid, not from
// its cells.
QStringList tst_orden_de_nombres::PorCabecera()
{
    Abre("CLIENTES", "CLIENTES", "ID");
    QHeaderView* cabecera = m_tabla->horizontalHeader();
    QTest::mouseClick(cabecera->viewport(), Qt::LeftButton, {},
                      {cabecera->sectionViewportPosition(1) + 10, cabecera->height() / 2});
    return Nombres(m_rejilla->GetLista()->GetTabladir());
}

// Here the grid sorts its own rows and the list stays in order of code. So each visible row has to
// be taken back to its place in the list: if the first one shows model row 41, its name is that of
// lista.at(41).
QStringList tst_orden_de_nombres::EnRejillaAvanzada()
{
    const ZCTabladir lista = Lista("CLIENTES", "ID")->GetTabladir();
    auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha("CLIENTES").release());
    ZCIdentificadorRef id;
    id.Componer("ribera.zca", ZCIdentificadorPrimario("CLIENTES"));
    procesador->InitObjetoMain(GetEstibador()->GetObjeto(moTitanGrid, id));
    procesador->SetTabladir(lista);
    ZCPVControlTitanGrid rejilla(nullptr);
    // An empty answer fails the comparison in the test, so no separate check is needed.
    if (!rejilla.InitProcesador(procesador))
        return {};
    rejilla.show();
    Qtitan::GridTableView* vista = rejilla.findChild<Qtitan::Grid*>()->rootView();
    Qtitan::GridSortColumnRules reglas;
    reglas.Pon({0, Qt::AscendingOrder});
    vista->modelController()->setSortRules(reglas);
    QStringList nombres;
    // getRow gives null after the last row, which ends the loop.
    for (int i = 0; const Qtitan::GridRow* fila = vista->getRow(i); ++i)
        nombres << m_porNumero.value(lista.at(unsigned(fila->modelRowIndex())));
    return nombres;
}

/// A group for each name, and all records in them.
QStringList tst_orden_de_nombres::EnImpreso()
{
    const QString ruta = Ruta("clientes.pdf");
    if (!EnPdf("CLIENTES", *Lista("CLIENTES", "ID"), ruta))
        return {};
    QStringList nombres, grupos;
    // The text of the PDF has a form feed between pages, which would otherwise stick to the first
    // line of the next one and hide its "De: ".
    for (const QString& linea : Texto(ruta).remove('\f').split('\n', Qt::SkipEmptyParts))
        (linea.startsWith("De: ") ? grupos : nombres) << linea.trimmed();
    QStringList distintos = nombres;
    return grupos.size() == distintos.removeDuplicates() ? QStringList{"groups"} : nombres;
}

// Runs the process on one side or the other and takes its output, which is then owned here. A run
// that fails, or an output that is not a list, gives an empty answer.
QStringList tst_orden_de_nombres::DeProceso(const QString& id, bool enServidor)
{
    const ZCMapObjeto* proceso = Busca(GetEstibador()->GetCaja("ribera.zca"), moProceso, qPrintable(id));
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    const bool bien = enServidor ? procesador.EjecutarProcesoPlano3(proceso, false)
                                 : procesador.EjecutarProceso(proceso, nullptr, nullptr);
    const std::unique_ptr<ZCProcesador> salida = procesador.TomaSalida();
    const auto* lista = qobject_cast<ZCProcesadorLista*>(salida.get());
    return bien && lista ? Nombres(lista->GetTabladir()) : QStringList();
}

void tst_orden_de_nombres::todosOrdenanIgual_data()
{
    QTest::addColumn<QLocale>("idioma");
    QTest::addColumn<int>("donde");
    QTest::addColumn<QString>("proceso");
    QTest::addColumn<bool>("exacto");
    // The order must not hang on the locale of whoever runs the program, so all ways are tried
    // under both.
    for (const QLocale& idioma : {QLocale("es_ES"), QLocale("en_US")}) {
        // With exacto false, names that fold alike may change places with one another, and the
        // rest must still be in order.
        const auto fila = [&](const char* nombre, EDonde donde, const char* proceso, bool exacto = true) {
            QTest::addRow("%s, %s", nombre, qPrintable(idioma.name()))
                << idioma << int(donde) << QString(proceso) << exacto;
        };
        // This process comes with the sample and is not made by PonOrdenes.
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

void tst_orden_de_nombres::todosOrdenanIgual()
{
    QFETCH(QLocale, idioma);
    QFETCH(int, donde);
    QFETCH(QString, proceso);
    QFETCH(bool, exacto);
    // Set before anything is opened. It holds for the whole program, but each row sets its own, so
    // none depends on the one before.
    QLocale::setDefault(idioma);
    const QStringList nombres = donde == Cabecera          ? PorCabecera()
                                : donde == RejillaAvanzada ? EnRejillaAvanzada()
                                : donde == Impreso         ? EnImpreso()
                                                           : DeProceso(proceso, donde == EnServidor);
    // Looked at first, since a message tells more about what went wrong than a long list of names
    // does.
    QCOMPARE(m_mensajes, QStringList());
    // Folded names are compared for all ways: "Bar Olmo" and "BAR Olmo" count as one here, and
    // tell apart only in the exact comparison that follows.
    QCOMPARE(Plegados(nombres), Plegados(m_nombres));
    if (exacto)
        QCOMPARE(nombres, m_nombres);
}

QTEST_MAIN(tst_orden_de_nombres)
#include "tst_orden_de_nombres.moc"
