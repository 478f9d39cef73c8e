/*
 * Drives the invoice form by key strokes and checks what comes of it: the text of the PDF, the
 * messages told to the user and the pages of the preview. initTestCase has to succeed first, as it
 * picks the stored invoice that three of the cases open. Messages gather in m_mensajes through
 * onMensaje and outlive a case, so two cases clear the list and the others count on finding it
 * empty. Where a modal window is expected, its answer is set up before the key that opens it.
 */
#include "clientgui/reports/ZCPVControlPrintPreview.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QProcess>

/// An invoice is printed from its form, by keyboard alone.
class tst_factura_formulario : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void loTecleadoSaleEnElPdf();
    void loQueNoSeGuardaNoSeImprimeComoEstaba();
    void laVistaPreviaSeAbreYSeCierra();
    void sinImpresoraSeDicePorQue();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    zdir m_factura = 0;
    QString m_numero;
};

void tst_factura_formulario::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // The data must hold an invoice already, as first() must not be called on an empty list.
    Ficha factura = m_otro->Lee("FACTURAS", "NUMERO").first();
    m_factura = factura.GetRegistro().GetDir();
    m_numero = factura.Texto("NUMERO");
}

void tst_factura_formulario::loTecleadoSaleEnElPdf()
{
    const QString carpeta = QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation);
    QVERIFY(QDir().mkpath(carpeta));
    const auto dialogo = Abre("FACTURA", "FACTURAS", m_factura);
    QVERIFY(dialogo);
    auto* observaciones = Control<QWidget>("OBSERVACIONES");
    QVERIFY(observaciones);
    // The keys go to whatever widget then has the focus, which may be an editor inside the
    // control.
    observaciones->setFocus();
    QTest::keyClicks(qApp->focusWidget(), "Llamar antes de entregar");
    Foto(dialogo.get(), "formulario");
    // The focus has not left the field since the typing, so the text reaches the PDF only when
    // printing takes over what is still being edited.
    QTest::keyClick(qApp->focusWidget(), Qt::Key_P, Qt::AltModifier);
    const QString ruta = carpeta + "/Factura " + m_numero + ".pdf";
    QTRY_COMPARE(m_mensajes, QStringList(QString::fromUtf8("La factura está en ") + ruta));
    QProcess lector;
    lector.start("pdftotext", {ruta, "-"});
    QVERIFY(lector.waitForFinished());
    const QByteArray texto = lector.readAllStandardOutput();
    QVERIFY(texto.contains("Llamar antes de entregar"));
    QVERIFY(texto.contains(m_numero.toUtf8()));
}

/// The process that prints stores the form first. When that is refused there is nothing to print, and it is told once.
void tst_factura_formulario::loQueNoSeGuardaNoSeImprimeComoEstaba()
{
    m_mensajes.clear();
    // A draft of its own, so that the invoice of the other cases stays as it is.
    Ficha borrador = m_otro->Nueva("FACTURAS").Pon("CLIENTE", 1).Pon("FECHA", QDate(2026, 12, 1)).Pon("ESTADO", "P");
    m_otro->Agrega(borrador);
    m_otro->Agrega(m_otro->Nueva("LINEAS").Pon("FACTURA", borrador.Texto("ID")).Pon("CONCEPTO", "Portes"));
    m_otro->Confirma();
    const auto dialogo = Abre("FACTURA", "FACTURAS", borrador.GetRegistro().GetDir());
    QVERIFY(dialogo);
    const QDir carpeta(QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation));
    const QStringList antes = carpeta.entryList();
    Teclea("VENCIMIENTO", "99/99");
    QTest::keyClick(qApp->focusWidget(), Qt::Key_P, Qt::AltModifier);
    // Work put off by the key press has to run before the messages are counted, or a second one
    // would be missed.
    HazLoAplazado();
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("99/99"), qPrintable(m_mensajes.first()));
    QCOMPARE(carpeta.entryList(), antes);
    m_formulario->DescartaCambios();
}

void tst_factura_formulario::laVistaPreviaSeAbreYSeCierra()
{
    m_mensajes.clear();
    const auto dialogo = Abre("FACTURA", "FACTURAS", m_factura);
    QVERIFY(dialogo);
    int paginas = 0;
    // paginas stays 0 when no preview opens, and the comparison after the key press then fails.
    CuandoPregunte([&](QWidget* modal) {
        auto* vista = modal->findChild<ZCPVControlPrintPreview*>();
        QTRY_VERIFY(vista && vista->pageCount() > 0);
        paginas = vista->pageCount();
        Foto(modal, "previa");
        QTest::keyClick(modal, Qt::Key_Escape);
    });
    QTest::keyClick(Control<QWidget>("OBSERVACIONES"), Qt::Key_S, Qt::AltModifier);
    QTRY_COMPARE(paginas, 1);
    QCOMPARE(m_mensajes, QStringList());
}

void tst_factura_formulario::sinImpresoraSeDicePorQue()
{
    const auto dialogo = Abre("FACTURA", "FACTURAS", m_factura);
    QVERIFY(dialogo);
    // The logical printer is asked for; whoever leaves the dialog has printed nothing, and knows it.
    bool preguntado = false;
    CuandoPregunte([&](QWidget* modal) {
        preguntado = true;
        QTest::keyClick(modal, Qt::Key_Escape);
    });
    QTest::keyClick(Control<QWidget>("OBSERVACIONES"), Qt::Key_M, Qt::AltModifier);
    QTRY_VERIFY(preguntado && !qApp->activeModalWidget());
    HazLoAplazado();
    // A second question would be open by now.
    QVERIFY(!qApp->activeModalWidget());
    QCOMPARE(m_mensajes, QStringList());
}

QTEST_MAIN(tst_factura_formulario)
#include "tst_factura_formulario.moc"
