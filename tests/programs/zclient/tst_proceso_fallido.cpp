/*
 * Rebuilds a process of the solution in the client's memory so that it breaks off or runs on for
 * ever, and has a form's button start it while an unsaved invoice is open. Afterwards the form
 * must still be able to save what was typed, and nothing of what the process had added may remain.
 * Both cases share one client, and each sets the process up anew before it opens its form.
 */
#include "core/kinds/Control.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/ZCInstruInfo.h"
#include "examples/ribera/Sesion.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <QPushButton>
#include <QTableView>

/// A button of a form runs a process in the form's transaction, and that fails in the middle of its work.
class tst_proceso_fallido : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        const QString motivo = ArrancaYEntra();
        QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    }
    void loEscritoPorPersonasQueda_data();
    void loEscritoPorPersonasQueda();
    void cleanupTestCase() { Termina(); }

private:
    /// The button repeats the invoice now, and comes to grief when the new one has been added, or never ends.
    void PonProcesoRoto(const char* boton, bool sinFin) const;
};

// Writes straight into the object's memory, so T has to be exactly the type in which the property
// is kept. Hence the qint16 and QString at the calls, where a bare number would be taken for an
// int.
template<class T>
static void Pon(const ZCMapObjeto* objeto, int propiedad, const T& valor)
{
    *static_cast<T*>(const_cast<ZCMapObjeto*>(objeto)->GetDataPropiedad(propiedad)) = valor;
}

void tst_proceso_fallido::PonProcesoRoto(const char* boton, bool sinFin) const
{
    const ZCMapCaja* caja = m_cliente->GetRaiz()->GetInstancia()->m_caja;
    const ZCMapObjeto* proceso = caja->GetObjeto(moProceso, ZCIdentificadorPrimario("REPETIR_FACTURA"));
    // Only the last step is replaced, so those before it still do their work and there is
    // something to undo.
    const ZCMapObjeto* ultima = GetSubObjetos(proceso, moInstruccion).last();
    Pon(ultima, Instruccion_Comando, qint16(sinFin ? ciFor : ciModificarCampo));
    Pon(ultima, Instruccion_Parametro1, QString("OBSERVACIONES"));
    Pon(ultima, Instruccion_Parametro2, QString(sinFin ? "1" : "#NADIE"));
    Pon(ultima, Instruccion_Parametro3, QString(sinFin ? "1" : ""));
    // What the old step contained must not run under the new one.
    for (const ZCMapObjeto* dentro : GetSubObjetos(ultima, moInstruccion))
        Pon(dentro, Instruccion_Desactivada, true);
    const ZCMapObjeto* factura = caja->GetObjeto(moFormulario, ZCIdentificadorPrimario("FACTURA"));
    Pon(factura->GetObjeto(moControl, ZCIdentificadorPrimario(boton)), Control_ObjetoComando,
        ZCIdentificadorTotal(moProceso, proceso->GetFullID()));
}

void tst_proceso_fallido::loEscritoPorPersonasQueda_data()
{
    QTest::addColumn<bool>("sinFin");
    QTest::newRow("it fails") << false;
    QTest::newRow("somebody gives it up") << true;
}

void tst_proceso_fallido::loEscritoPorPersonasQueda()
{
    QFETCH(bool, sinFin);
    PonProcesoRoto("VISTA_PREVIA", sinFin);
    PonGuardaLineas(false);
    const Sesion otro(m_ribera->GetAcceso());
    const int antes = otro.Lee("FACTURAS", "ID").size();
    QVERIFY(m_yo.Pulsa("Nueva factura"));
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("CLIENTE_NAME"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Hotel");
    m_yo.Tecla(Qt::Key_Tab);
    QVERIFY(m_yo.Pulsa("Añadir línea"));
    const auto* lineas = m_yo.Control("LINEAS")->findChild<QTableView*>();
    QTRY_VERIFY_WITH_TIMEOUT(lineas->currentIndex().isValid(), Persona::mucho);
    m_yo.Tecla(Qt::Key_Tab);
    m_yo.Teclea("GRA001");
    m_yo.Tecla(Qt::Key_Tab);
    constexpr int cantidad = 4;
    QTRY_COMPARE_WITH_TIMEOUT(lineas->currentIndex().column(), cantidad, Persona::mucho);
    m_yo.Teclea("3");
    m_yo.Tecla(Qt::Key_Return);
    // The button may be pressed only when the grid has finished the line, so that the line belongs
    // to the invoice by then.
    const auto* rejilla = dynamic_cast<VistaDeRejilla*>(m_yo.Formulario()->GetControlPVC(QString("LINEAS")));
    QTRY_VERIFY_WITH_TIMEOUT(!rejilla->EstaEditando(), Persona::mucho);
    QCOMPARE(lineas->model()->rowCount(), 1);

    Atiende();
    m_mensajes.clear();
    QTimer impaciente;
    // The click on the button does not return while the process runs, so giving up has to come
    // from a timer. A tick that finds no waiting dialog in front does nothing.
    connect(&impaciente, &QTimer::timeout, [] {
        if (auto* espera = qobject_cast<ZCEsperaServidor*>(QApplication::activeModalWidget()))
            QTest::mouseClick(espera->findChild<QPushButton*>(), Qt::LeftButton);
    });
    // Not started in the other case, where it could break off a process that is to fail by itself.
    if (sinFin)
        impaciente.start(50);
    QVERIFY(m_yo.Pulsa("Vista previa"));
    impaciente.stop();
    QTRY_COMPARE_WITH_TIMEOUT(m_mensajes.size(), sinFin ? 1 : 2, Persona::mucho);
    // A failure gives two messages, the first with the name that does not exist; giving up leaves
    // the warning alone, which is first and last at once. So "#NADIE" has to be there exactly when
    // sinFin is false.
    QVERIFY2(m_mensajes.first().contains("#NADIE") != sinFin &&
                 m_mensajes.last().contains("Compruébelo antes de aceptar"),
             qPrintable(m_mensajes.join('|')));
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Inicio"), Persona::mucho);
    const QList<Ficha> facturas = otro.Lee("FACTURAS", "ID");
    // One more and not two: the person's invoice is there, that of the process is not.
    QCOMPARE(facturas.size(), antes + 1);
    QCOMPARE(otro.Lee("LINEAS", "ID", facturas.last().Texto("ID")).size(), 1);
}

QTEST_MAIN(tst_proceso_fallido)
#include "tst_proceso_fallido.moc"
