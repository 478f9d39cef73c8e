/*
 * Checks the cover flow of the articles: its titles and photos, and that the item in front and the
 * current record of the list stay together when either moves. init() opens a view for each test
 * and cleanup() fails if a message arrived.
 */
#include "basegui/display/ZCCoverFlow.h"
#include "clientgui/lists/pictures/ZCPVControlCoverFlow.h"
#include "tests/clientgui/lists/BancoListas.h"

/// The catalogue of articles, with a real server.
class tst_coverflow : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init();
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void seVenLasFotosYLosTitulos();
    void loQueEstaDelanteEsLaFichaActual();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    /// In the middle, where the photo of the current article is.
    QColor Centro() const { return m_fila->grab().toImage().pixelColor(m_fila->rect().center()); }

    QPointer<ZCPVControlCoverFlow> m_vista;
    ZCCoverFlow* m_fila = nullptr;
};

void tst_coverflow::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_coverflow::init()
{
    m_mensajes.clear();
    m_vista = Muestra<ZCPVControlCoverFlow>(moCoverFlow, "CATALOGO", "ARTICULOS", "ID");
    QVERIFY(m_vista);
    m_fila = m_vista->findChild<ZCCoverFlow*>();
}

void tst_coverflow::seVenLasFotosYLosTitulos()
{
    QCOMPARE(m_fila->GetNumItems(), m_otro->Lee("ARTICULOS", "ID").size());
    QCOMPARE(m_vista->currentSelect(), 0);
    m_vista->setCurrentSelect(5);
    const QString nombre = m_otro->LeeUna("ARTICULOS", "ID", Codigo(m_vista, 5)).Texto("NAME");
    // The title comes later than the selection and begins with the article's name.
    QTRY_VERIFY2(m_fila->ValorAccesible().startsWith(nombre), qPrintable(m_fila->ValorAccesible()));
    // A pixel near the corner gives the background; the middle differs from it once the photo is
    // painted.
    const QColor vacio = m_fila->grab().toImage().pixelColor(2, 2);
    QTRY_VERIFY(Centro() != vacio);
    Foto(m_ventana.get(), "coverflow");
}

void tst_coverflow::loQueEstaDelanteEsLaFichaActual()
{
    QSignalSpy avisos(m_vista, &ZCPVControl::currentChanged);
    QTest::keyClick(m_fila, Qt::Key_Right);
    QCOMPARE(m_vista->currentSelect(), 1);
    QCOMPARE(avisos.count(), 1);
    const zdir actual = m_vista->GetDirActual();
    // Turning the list round keeps the record but moves it from 1 to size - 2, with 10 articles
    // from 1 to 8. The record is the same, so no further signal may come.
    m_vista->invert();
    QCOMPARE(m_vista->GetDirActual(), actual);
    QCOMPARE(m_fila->GetCurrentIndex(), m_vista->listSize() - 2);
    QCOMPARE(avisos.count(), 1);
    m_vista->removeSelItem();
    QCOMPARE(m_fila->GetNumItems(), m_vista->listSize());
    QCOMPARE(m_fila->GetCurrentIndex(), m_vista->currentSelect());
    m_vista->clear();
    // With an empty list no item is in front, and the index is -1.
    QCOMPARE(m_fila->GetCurrentIndex(), -1);
}

QTEST_MAIN(tst_coverflow)
#include "tst_coverflow.moc"
