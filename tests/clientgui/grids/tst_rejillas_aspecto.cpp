/*
 * Draws the plain and the advanced grid, in a light and a dark palette, and fails if two states of
 * one run look the same. The test opens a view and changes it step by step: empty, one row, many
 * rows, for the advanced grid also without groups and with chosen rows, and at last with an open
 * editor. After each step retrata renders the window and compares the picture with all earlier
 * ones of that run. The steps build on one another, so their order matters.
 */
#include "basegui/grid/Grid.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"
#include "core/model/ZCMapCaja.h"
#include "tests/clientgui/lists/BancoListas.h"

/// Both grids in each of their states, which people can tell from one another. With FOTOS there are pictures of them.
class tst_rejillas_aspecto : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cadaEstadoSeDistingue_data();
    void cadaEstadoSeDistingue();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    static constexpr int columnaCantidad = 5; ///< of the advanced grid
};

void tst_rejillas_aspecto::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    // Gives the quantity an editor, so that EditaCelda can open this same column later.
    SetEditorTitanCol(
        GetColumnaTitanGrid(caja->GetObjeto(moTitanGrid, ZCIdentificadorPrimario("VENTAS")), columnaCantidad), edtAuto);
}

void tst_rejillas_aspecto::cadaEstadoSeDistingue_data()
{
    QTest::addColumn<bool>("avanzada");
    QTest::addColumn<bool>("oscura");
    QTest::newRow("rejilla_clara") << false << false;
    QTest::newRow("rejilla_oscura") << false << true;
    QTest::newRow("avanzada_clara") << true << false;
    QTest::newRow("avanzada_oscura") << true << true;
}

void tst_rejillas_aspecto::cadaEstadoSeDistingue()
{
    QFETCH(bool, avanzada);
    QFETCH(bool, oscura);
    // The palette belongs to the whole application, so it is kept here and put back at the end for
    // the next case.
    const QPalette clara = QApplication::palette();
    if (oscura)
        QApplication::setPalette(QPalette(QColor(53, 55, 60)));
    auto* vista =
        Muestra<ZCPVControlLista>(avanzada ? moTitanGrid : moRejilla, avanzada ? "VENTAS" : "LINEAS", "LINEAS", "ID");
    QVERIFY(vista);
    QVector<QImage> vistas;
    const auto retrata = [&](const char* estado) {
        QTest::qWait(qEnvironmentVariableIsEmpty("FOTOS") ? 1 : 500);
        // Dark pictures are drawn at double density: a window of 800 by 400 gives 1600 by 800
        // pixels. Setting the ratio on the image keeps the layout the same.
        const int densidad = oscura ? 2 : 1;
        QImage imagen(m_ventana->size() * densidad, QImage::Format_RGB32);
        imagen.setDevicePixelRatio(densidad);
        m_ventana->render(&imagen);
        if (!qEnvironmentVariableIsEmpty("FOTOS"))
            imagen.save(QString("%1/%2_%3.png").arg(qEnvironmentVariable("FOTOS"), QTest::currentDataTag(), estado));
        // QImage compares by content, so a single different pixel is enough to pass.
        QVERIFY2(!vistas.contains(imagen), estado);
        vistas << imagen;
    };
    const ZCTabladir todas = vista->GetLista()->GetTabladir();
    ZCTabladir una;
    una.Add(todas.at(0));
    vista->SetTabladir(ZCTabladir());
    retrata("vacia");
    vista->SetTabladir(una);
    retrata("una");
    vista->SetTabladir(todas);
    retrata("muchas");
    if (avanzada) {
        auto* rejilla = vista->findChild<Qtitan::Grid*>()->rootView();
        // An index of -1 takes the column out of the grouping, and the rows then stand without
        // group headings.
        rejilla->getColumn(1)->setGroupIndex(-1);
        rejilla->modelController()->Asegura();
        retrata("sin_grupos");
        for (const unsigned int i : {2U, 4U, 5U})
            vista->AddToMultiSeleccion(todas.at(i));
        retrata("elegidas");
        vista->SelectDir(todas.at(1));
        QVERIFY(rejilla->EditaCelda(columnaCantidad));
    } else {
        auto* tabla = vista->findChild<ZCMapRejillaTableView*>();
        constexpr int cantidad = 3;
        tabla->setCurrentIndex(tabla->model()->index(1, cantidad));
        QTest::keyClick(tabla, Qt::Key_F2);
        QVERIFY(tabla->indexWidget(tabla->currentIndex()));
    }
    retrata("editando");
    QApplication::setPalette(clara);
    QCOMPARE(m_mensajes, QStringList());
}

QTEST_MAIN(tst_rejillas_aspecto)
#include "tst_rejillas_aspecto.moc"
