/*
 * Feeds article codes as key events into lists that are open for adding, and checks which records
 * are stored and whether the next letters add, overwrite or search. PonRecuentos defines two
 * tables and the grids over them, which differ in their lists, handlers and kind. Abre opens a
 * grid on RECUENTOS and begins a row, Escribe sends the keys, and Articulos reads the stored lines
 * back. Lines stay in the tables from one test to the next, so the tests compare with what was
 * there before, look at the last line or filter by family.
 */
#include "basegui/grid/Grid.h"
#include "clientgui/grids/ZCPVControlCeldas.h"
#include "core/kinds/Columna.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/TitanCol.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QLineEdit>

/// Somebody reads codes into a list with a scanner, which types each of them and presses Return, and does not look.
class tst_codigos_leidos : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cadaCodigoHaceUnaLinea_data();
    void cadaCodigoHaceUnaLinea();
    void soloQuienVaAUnaFilaDejaDeAnadir_data();
    void soloQuienVaAUnaFilaDejaDeAnadir();
    void quienSaleDeUnaCeldaBusca();
    void laCantidadVaConSuArticulo();
    void trasUnoRepetidoSigue_data();
    void trasUnoRepetidoSigue();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    static void PonRecuentos(const Solucion&);
    void Abre(const char* rejilla)
    {
        // qstrcmp gives 0 for equal strings, so AVANZADA is the one name that opens an advanced
        // grid.
        const EMITipoMapObjeto tipo = qstrcmp(rejilla, "AVANZADA") ? moRejilla : moTitanGrid;
        m_vista = Muestra<ZCPVControlCeldas>(tipo, rejilla, "RECUENTOS", "ID");
        QVERIFY(m_vista);
        QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Insert);
        QVERIFY(m_vista->EstaEditando());
    }
    // Shift goes down before a capital, as on a keyboard, and the key code is that of the capital
    // whichever case the text has. With retornos at 0, what was typed is left unfinished.
    void Escribe(const QString& texto, int retornos = 1)
    {
        QWindow* ventana = m_ventana->windowHandle();
        for (const QChar letra : texto) {
            if (letra.isUpper())
                QTest::sendKeyEvent(QTest::Press, ventana, Qt::Key_Shift, QString(), Qt::ShiftModifier);
            QTest::sendKeyEvent(QTest::Click, ventana, Qt::Key(letra.toUpper().unicode()), letra,
                                letra.isUpper() ? Qt::ShiftModifier : Qt::NoModifier);
            QCoreApplication::processEvents(); // as the program does before it hands over the next key
        }
        for (int i = 0; i < retornos; ++i) {
            QTest::keyClick(ventana, Qt::Key_Return);
            QCoreApplication::processEvents();
        }
    }
    // Read in the order of ID, which gives the newest line last.
    QStringList Articulos() const
    {
        QStringList articulos;
        for (Ficha& linea : m_otro->Lee("RECUENTOS", "ID"))
            articulos << linea.Texto("ARTICULO");
        return articulos;
    }

    QPointer<ZCPVControlCeldas> m_vista;
};

void tst_codigos_leidos::PonRecuentos(const Solucion& solucion)
{
    Tabla recuentos(solucion.datos, "RECUENTOS", "Recuentos", "Recuento");
    recuentos.Codigo("Número", gclSiguiente, 4);
    recuentos.Enlace("ARTICULO", "Artículo", "ARTICULOS");
    // The initial 1 gives a quantity to a line for which nothing but the article is typed.
    recuentos.Numero("CANTIDAD", "Cantidad", 4).Inicial("1");
    recuentos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    for (const bool conLista : {false, true}) {
        ZCMapObjeto* rejilla = Rejilla(solucion.aplicacion, conLista ? "CON_LISTA" : "SIN_LISTA", "Recuento",
                                       "RECUENTOS", nullptr, {{"#ARTICULO", "Artículo", 200}, {"#CANTIDAD", "", 80}});
        HazEditable(rejilla, {"#ARTICULO", "#CANTIDAD"});
        // The two grids differ here alone: CON_LISTA gives the article column the ARTICULOS grid
        // as its list, SIN_LISTA an empty identifier.
        SetIDObjetoPVCListaColumna(GetSubObjeto(rejilla, moColumna, 0),
                                   conLista ? Total(solucion.aplicacion, moRejilla, "ARTICULOS")
                                            : ZCIdentificadorTotal());
    }
    // Each article once, with its name beside the code.
    Tabla unicos(solucion.datos, "UNICOS", "Contados", "Contado");
    unicos.Codigo("Número", gclSiguiente, 4);
    unicos.Enlace("ARTICULO", "Artículo", "ARTICULOS");
    unicos.Numero("CANTIDAD", "Cantidad", 4).Inicial("1");
    unicos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    // This second unique index is what refuses a repeated article, which RECUENTOS accepts.
    unicos.Indice("ARTICULO", "Artículo", tiClaveUnica, {"ARTICULO"});
    ZCMapObjeto* una =
        Rejilla(solucion.aplicacion, "UNA_VEZ", "Contados", "UNICOS", nullptr,
                {{"#ARTICULO", "Artículo", 200}, {"#ARTICULO.NAME", "Nombre", 200}, {"#CANTIDAD", "", 80}});
    HazEditable(una, {"#ARTICULO", "#CANTIDAD"});
    SetIDObjetoPVCListaColumna(GetSubObjeto(una, moColumna, 0), {});
    // A handler opens the next line by itself.
    ZCMapObjeto* conOtra = Rejilla(solucion.aplicacion, "CON_OTRA", "Recuento", "RECUENTOS", nullptr,
                                   {{"#ARTICULO", "Artículo", 200}, {"#CANTIDAD", "", 80}});
    HazEditable(conOtra, {"#ARTICULO", "#CANTIDAD"});
    PonPasos(Nuevo(conOtra, moEventoSlot, "OTRA", "Otra"), {{ciInterfazPVCFormularioAlta, {""}, {}}});
    // Accepting a row runs the slot OTRA, so the handler's new line meets the one that a Return
    // opens anyway. One code must still make one line.
    ZCMapObjeto* conexion = conOtra->NewObjeto(moEventoConnect);
    SetSignalEventoConnect(conexion, sgEdicionAceptada);
    SetIDSlotEventoConnect(conexion, Id("OTRA"));
    ZCMapObjeto* avanzada = Nuevo(solucion.aplicacion, moTitanGrid, "AVANZADA", "Recuento", recuentos.Objeto());
    for (const char* contenido : {"#ARTICULO", "#CANTIDAD"}) {
        ZCMapObjeto* columna = Nuevo(avanzada, moTitanCol, contenido + 1, "");
        SetContenidoCuerpoTitanCol(columna, Formula(contenido));
        SetAnchoTitanCol(columna, 200);
        SetEditorTitanCol(columna, edtAuto);
        // KeyPress is among the triggers because a scanner sends letters and no F2.
        SetEditorFocusPolicyTitanCol(columna, Qtitan::DefaultActivation | Qtitan::KeyPress);
    }
}

void tst_codigos_leidos::initTestCase()
{
    const QString motivo = Arranca(this, &PonRecuentos);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_codigos_leidos::cadaCodigoHaceUnaLinea_data()
{
    QTest::addColumn<QByteArray>("rejilla");
    QTest::addColumn<int>("retornos");
    for (const char* rejilla : {"SIN_LISTA", "CON_LISTA", "CON_OTRA", "AVANZADA"})
        for (const int retornos : {1, 2})
            QTest::addRow("%s, %d Return", rejilla, retornos) << QByteArray(rejilla) << retornos;
}

void tst_codigos_leidos::cadaCodigoHaceUnaLinea()
{
    QFETCH(QByteArray, rejilla);
    QFETCH(int, retornos);
    // Lines of earlier runs are still there, and the comparison at the end skips as many as are
    // counted here.
    const QStringList antes = Articulos();
    QList<Ficha> todos = m_otro->Lee("ARTICULOS", "ID");
    QStringList codigos;
    for (int i = 0; i < 20; ++i) {
        // Every fourth code is picked by another rule: i = 3 reads article 0 again and i = 11
        // article 6. The index reaches 12 at i = 19, so ARTICULOS must hold at least 13 records.
        const Ficha& articulo = todos.at(i % 4 == 3 ? (i / 4) * 3 : i % todos.size()); // some of them again
        codigos << articulo.Texto("ID");
    }
    Abre(rejilla.constData());
    // One code in five is typed in lower case, yet the stored one must match ARTICULOS.
    for (int i = 0; i < codigos.size(); ++i)
        Escribe(i % 5 == 1 ? codigos.at(i).toLower() : codigos.at(i), retornos);
    QVERIFY(m_vista->AceptaEdicion());
    QCOMPARE(Articulos().mid(antes.size()).join(" "), codigos.join(" "));
    QCOMPARE(m_mensajes, QStringList());
}

void tst_codigos_leidos::soloQuienVaAUnaFilaDejaDeAnadir_data()
{
    QTest::addColumn<int>("tecla"); // 0: a click, -1: one elsewhere
    QTest::addColumn<bool>("anade");
    QTest::newRow("click") << 0 << false;
    QTest::newRow("another field") << -1 << true;
    QTest::newRow("arrow") << int(Qt::Key_Up) << false;
    QTest::newRow("Esc") << int(Qt::Key_Escape) << true;
}

void tst_codigos_leidos::soloQuienVaAUnaFilaDejaDeAnadir()
{
    QFETCH(int, tecla);
    QFETCH(bool, anade);
    Abre("SIN_LISTA");
    QWindow* ventana = m_ventana->windowHandle();
    const auto* tabla = m_vista->findChild<ZCMapRejillaTableView*>();
    // Its Return stores this line and opens the next, so the action under test meets a new row
    // that is still empty.
    Escribe("GRA001");
    const QStringList antes = Articulos();
    QCOMPARE(antes.last(), QString("GRA001"));
    QLineEdit otro(m_ventana.get());
    otro.show();
    // The focus goes to another field and comes back as by Tab. No row was chosen, so the adding
    // must go on.
    if (tecla < 0) {
        QTest::mouseClick(&otro, Qt::LeftButton);
        m_vista->setFocus(Qt::TabFocusReason);
    } else if (tecla)
        QTest::keyClick(ventana, Qt::Key(tecla));
    else
        QTest::mouseClick(ventana, Qt::LeftButton, {},
                          tabla->viewport()->mapTo(m_ventana.get(), tabla->visualRect(tabla->currentIndex()).center()));
    if (!m_vista->EstaEditando()) // a click may open the cell
        Escribe("TES", 0);
    const ZCFicha* ficha = m_vista->GetFichaEnEdicion();
    // A record in edition with GetDir() at zero is a new one. No record at all, as after a search,
    // and one already stored both mean that the adding has stopped.
    QCOMPARE(ficha && !ficha->GetRegistro()->GetDir(), anade);
    m_vista->CancelaEdicion();
    QCOMPARE(Articulos(), antes);
}

/// The letters are not written in the row that they find.
void tst_codigos_leidos::quienSaleDeUnaCeldaBusca()
{
    Abre("SIN_LISTA");
    Escribe("GRA001");
    Escribe("GRA002");
    auto* tabla = m_vista->findChild<ZCMapRejillaTableView*>();
    QVERIFY(tabla->model()->rowCount() > 1);
    tabla->setCurrentIndex(tabla->model()->index(0, 0));
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_F2);
    // Emitting closeEditor by hand leaves the row in edition with no cell open. Letters must then
    // end the edition.
    emit tabla->itemDelegate()->closeEditor(tabla->indexWidget(tabla->currentIndex())); // as Tab to one without editor
    QVERIFY(m_vista->EstaEditando());
    Escribe("GR", 0);
    QVERIFY(!m_vista->EstaEditando());
}

/// Where letters are written and do not search, the row is stored once, with all that belongs to it.
void tst_codigos_leidos::laCantidadVaConSuArticulo()
{
    Abre("AVANZADA");
    int guardadas = 0;
    // The Returns after the article and after the quantity must leave the count at 0.
    // AceptaEdicion brings it to 1, with both values in one record.
    connect(m_vista, QOverload<EMISignalEventoConnect, QWidget*, bool*>::of(&ZCPVControl::signalPVC), m_vista,
            [&guardadas](EMISignalEventoConnect senal) { guardadas += senal == sgEdicionAceptada; });
    Escribe("GRA001");
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Right);
    Escribe("5");
    QCOMPARE(guardadas, 0);
    QVERIFY(m_vista->AceptaEdicion());
    QCOMPARE(guardadas, 1);
    QCOMPARE(m_otro->Lee("RECUENTOS", "ID").last().Texto("CANTIDAD"), QString("5"));
}

void tst_codigos_leidos::trasUnoRepetidoSigue_data()
{
    QTest::addColumn<QString>("familia");
    QTest::addColumn<bool>("conCantidad");
    // Articles are unique in UNICOS and the first run's lines remain, so each run needs a family
    // of its own.
    QTest::newRow("code") << "GRA00" << false;
    QTest::newRow("code and quantity") << "TES00" << true;
}

/// What is read next goes over the code that was refused, though another column shows the name of the same article.
void tst_codigos_leidos::trasUnoRepetidoSigue()
{
    QFETCH(QString, familia);
    QFETCH(bool, conCantidad);
    m_vista = Muestra<ZCPVControlCeldas>(moRejilla, "UNA_VEZ", "UNICOS", "ID");
    QVERIFY(m_vista);
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Insert);
    // The second 1 is refused, and the 2 must replace it in that cell instead of being added to
    // its text.
    for (const char* numero : {"1", "1", "2", "3"}) {
        // With a quantity, Tab leaves the code and the Return after the 5 ends the line.
        Escribe(familia + numero, conCantidad ? 0 : 1);
        if (conCantidad) {
            QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Tab);
            Escribe("5");
        }
        QTest::qWait(50); // it comes back a moment later
    }
    QVERIFY(m_vista->AceptaEdicion());
    QStringList contados;
    for (Ficha& linea : m_otro->Lee("UNICOS", "ID"))
        contados << linea.Texto("ARTICULO");
    // replace puts the family wherever %1 stands, so GRA00 gives GRA001 GRA002 GRA003. With arg,
    // %11 would be read as one marker.
    QCOMPARE(contados.filter(familia).join(" "), QString("%11 %12 %13").replace("%1", familia));
    QCOMPARE(m_mensajes.size(), 1);
    // The one message expected is that of the repeat. The next run expects a count of 1 again, so
    // the list is emptied here.
    m_mensajes.clear();
}

QTEST_MAIN(tst_codigos_leidos)
#include "tst_codigos_leidos.moc"
