#include "core/kinds/Columna.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/grids/BancoRejillas.h"

/// Somebody reads codes into a list with a scanner, which types each of them and presses Return, and does not look.
class tst_codigos_leidos : public QObject, private BancoRejillas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cadaCodigoHaceUnaLinea_data();
    void cadaCodigoHaceUnaLinea();
    void quienHaceOtraCosaVuelveABuscar_data();
    void quienHaceOtraCosaVuelveABuscar();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    static void PonRecuentos(const Solucion&);
    void Escribe(const QString& texto, int retornos = 1)
    {
        QWindow* ventana = m_ventana->windowHandle();
        for (const QChar letra : texto) {
            if (letra.isUpper())
                QTest::sendKeyEvent(QTest::Press, ventana, Qt::Key_Shift, QString(), Qt::ShiftModifier);
            QTest::sendKeyEvent(QTest::Click, ventana, Qt::Key(letra.toUpper().unicode()), letra,
                                letra.isUpper() ? Qt::ShiftModifier : Qt::NoModifier);
        }
        for (int i = 0; i < retornos; ++i) {
            QTest::keyClick(ventana, Qt::Key_Return);
            QCoreApplication::processEvents(); // as the program does before it hands over the next key
        }
    }
    QStringList Articulos() const
    {
        QStringList articulos;
        for (Ficha& linea : m_otro->Lee("RECUENTOS", "ID"))
            articulos << linea.Texto("ARTICULO");
        return articulos;
    }
};

void tst_codigos_leidos::PonRecuentos(const Solucion& solucion)
{
    Tabla recuentos(solucion.datos, "RECUENTOS", "Recuentos", "Recuento");
    recuentos.Codigo("Número", gclSiguiente, 4);
    recuentos.Enlace("ARTICULO", "Artículo", "ARTICULOS");
    recuentos.Numero("CANTIDAD", "Cantidad", 4).Inicial("1");
    recuentos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    for (const bool conLista : {false, true}) {
        ZCMapObjeto* rejilla = Rejilla(solucion.aplicacion, conLista ? "CON_LISTA" : "SIN_LISTA", "Recuento",
                                       "RECUENTOS", nullptr, {{"#ARTICULO", "Artículo", 200}, {"#CANTIDAD", "", 80}});
        HazEditable(rejilla, {"#ARTICULO", "#CANTIDAD"});
        SetIDObjetoPVCListaColumna(GetSubObjeto(rejilla, moColumna, 0),
                                   conLista ? Total(solucion.aplicacion, moRejilla, "ARTICULOS")
                                            : ZCIdentificadorTotal());
    }
}

void tst_codigos_leidos::initTestCase()
{
    const QString motivo = Arranca(this, &PonRecuentos);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_codigos_leidos::cadaCodigoHaceUnaLinea_data()
{
    QTest::addColumn<bool>("conLista");
    QTest::addColumn<int>("retornos");
    for (const bool conLista : {false, true})
        for (const int retornos : {1, 2})
            QTest::addRow("%s, %d Return", conLista ? "with a list" : "without a list", retornos)
                << conLista << retornos;
}

void tst_codigos_leidos::cadaCodigoHaceUnaLinea()
{
    QFETCH(bool, conLista);
    QFETCH(int, retornos);
    const QStringList antes = Articulos();
    QStringList todos;
    for (Ficha& articulo : m_otro->Lee("ARTICULOS", "ID"))
        todos << articulo.Texto("ID");
    QStringList codigos;
    for (int i = 0; i < 20; ++i)
        codigos << todos.at(i % 4 == 3 ? (i / 4) * 3 : i % todos.size()); // some of them again
    Abre(conLista ? "CON_LISTA" : "SIN_LISTA", "RECUENTOS", "ID");
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Insert);
    for (int i = 0; i < codigos.size(); ++i)
        Escribe(i % 5 == 1 ? codigos.at(i).toLower() : codigos.at(i), retornos);
    QVERIFY(m_rejilla->AceptaEdicion());
    QCOMPARE(Articulos().mid(antes.size()), codigos);
    QCOMPARE(m_mensajes, QStringList());
}

void tst_codigos_leidos::quienHaceOtraCosaVuelveABuscar_data()
{
    QTest::addColumn<int>("tecla"); // 0: a click
    QTest::newRow("click") << 0;
    QTest::newRow("arrow") << int(Qt::Key_Up);
    QTest::newRow("Esc") << int(Qt::Key_Escape);
}

void tst_codigos_leidos::quienHaceOtraCosaVuelveABuscar()
{
    QFETCH(int, tecla);
    Abre("SIN_LISTA", "RECUENTOS", "ID");
    QWindow* ventana = m_ventana->windowHandle();
    QTest::keyClick(ventana, Qt::Key_Insert);
    Escribe("GRA001");
    const QStringList antes = Articulos();
    QCOMPARE(antes.last(), QString("GRA001"));
    if (tecla)
        QTest::keyClick(ventana, Qt::Key(tecla));
    else
        QTest::mouseClick(
            ventana, Qt::LeftButton, {},
            m_tabla->viewport()->mapTo(m_ventana.get(), m_tabla->visualRect(m_tabla->currentIndex()).center()));
    if (!m_rejilla->EstaEditando()) // a click may open the cell
        Escribe("TES", 0);
    QVERIFY(!m_rejilla->GetFichaEnEdicion() || m_rejilla->GetFichaEnEdicion()->GetRegistro()->GetDir());
    m_rejilla->CancelaEdicion();
    QCOMPARE(Articulos(), antes);
}

QTEST_MAIN(tst_codigos_leidos)
#include "tst_codigos_leidos.moc"
