/*
 * Types into the cells of an editable grid, where a town may be chosen only from those of the
 * province in the same row. Arranca gets the tables from PonTablas, then the setup writes
 * provinces, towns and two shipments through m_otro. The test adds the grid, ties the town column
 * to the province with a subindexer and works with key strokes alone. Escribe needs the right cell
 * to be current, because Editor() looks nowhere else.
 */
#include "core/kinds/Columna.h"
#include "core/kinds/Subindexador.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/Poblaciones.h"
#include "tests/clientgui/grids/BancoRejillas.h"

/// Linked records that are chosen in a row below another one, such as a town below its province.
class tst_enlaces_en_celdas : public QObject, private BancoRejillas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void loDeDebajoEsDeSuFila();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    static void PonTablas(const Solucion&);
    // A hidden editor counts as none, so waiting for a result here means waiting until something
    // can be typed.
    QWidget* Editor() const
    {
        QWidget* editor = m_tabla->indexWidget(m_tabla->currentIndex());
        return editor && editor->isVisible() ? editor : nullptr;
    }
    void Escribe(int fila, int columna, const char* texto)
    {
        m_tabla->setCurrentIndex(m_tabla->model()->index(fila, columna));
        // Making the cell current may have opened the editor already; F2 is for when it has not.
        if (!Editor())
            QTest::keyClick(m_tabla, Qt::Key_F2);
        QTRY_VERIFY(Editor());
        // With the old text selected, what is typed replaces it instead of being added to it.
        QTest::keyClick(Editor(), Qt::Key_A, Qt::ControlModifier);
        QTest::keyClicks(Editor(), texto);
        QTest::keyClick(Editor(), Qt::Key_Tab);
    }
};

void tst_enlaces_en_celdas::PonTablas(const Solucion& solucion)
{
    PonPoblaciones(solucion);
    Tabla envios = TablaConNombre(solucion, "ENVIOS", "Envío");
    envios.Enlace("PROVINCIA", "Provincia", "PROVINCIAS");
    envios.Enlace("POBLACION", "Población", "POBLACIONES");
}

void tst_enlaces_en_celdas::initTestCase()
{
    const QString motivo = Arranca(this, &PonTablas);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    for (const char* nombre : {"Rioja", "Navarra"}) {
        Ficha provincia = m_otro->Nueva("PROVINCIAS");
        m_otro->Agrega(provincia.Pon("NAME", nombre));
    }
    // The links are written as codes, so the order above counts: "1" is meant for Rioja and "2"
    // for Navarra.
    for (const auto& [nombre, provincia] : {std::pair("Calahorra", "1"), {"Tudela", "2"}}) {
        Ficha poblacion = m_otro->Nueva("POBLACIONES");
        m_otro->Agrega(poblacion.Pon("NAME", nombre).Pon("PROVINCIA", provincia));
    }
    // Two equal rows, of which the test changes the second. A town looked up with the province of
    // the first row would still be sought in Rioja, where there is no Tudela.
    for (int i = 0; i < 2; ++i) {
        Ficha envio = m_otro->Nueva("ENVIOS");
        m_otro->Agrega(envio.Pon("NAME", "Uno").Pon("PROVINCIA", "1").Pon("POBLACION", "1"));
    }
    m_otro->Confirma();
}

void tst_enlaces_en_celdas::loDeDebajoEsDeSuFila()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* rejilla = Rejilla(
        caja, "ENVIOS", "Envíos", "ENVIOS", nullptr,
        {{"#PROVINCIA.NAME", "Provincia", 100}, {"#POBLACION.NAME", "Población", 100}, {"#NAME", "Nombre", 90}});
    HazEditable(rejilla, {"#PROVINCIA.NAME", "#POBLACION.NAME", "#NAME"});
    ZCMapObjeto* sub = GetSubObjeto(rejilla, moColumna, 1)->NewObjeto(moSubindexador);
    SetIndiceSubindexador(sub, Id("PROVINCIA"));
    SetFormulasDeResolucionSubindexador(sub, {Formula("#PROVINCIA")});
    Abre("ENVIOS", "ENVIOS", "ID");
    QTRY_VERIFY(EstaCompleta());
    Escribe(1, 0, "Navarra");
    // Tab has left the province, and an editor has to open in the cell that is current now.
    QTRY_VERIFY(Editor());
    // The town must be empty by now: if the old one stayed, the two cells would read
    // "NavarraCalahorra".
    QCOMPARE(Texto(1, 0) + Texto(1, 1), QString("Navarra"));
    Escribe(1, 1, "Tudela");
    QCOMPARE(Texto(1, 0) + Texto(1, 1), QString("NavarraTudela"));
}

QTEST_MAIN(tst_enlaces_en_celdas)
#include "tst_enlaces_en_celdas.moc"
