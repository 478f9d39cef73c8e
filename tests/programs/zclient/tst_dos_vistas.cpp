/*
 * Drives the window of a client against a test server to see how open views keep up with what is
 * stored elsewhere. Abre() goes back to one list, kept in m_lista, and opens its first row, so
 * that two calls in a test give two views of the same record. Escribe() and Acepta() act on the
 * current view, while Muestra() first brings the given one to the front and leaves it there. What
 * another user does goes through a Sesion of its own, straight to the server and past the window.
 */
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "examples/ribera/Sesion.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <QTabBar>

/// Somebody has the same record open twice in one window. Each view shows what the other one has stored, and what he
/// has typed in one stays there.
class tst_dos_vistas : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase();
    void loGuardadoSeVeEnLaOtra();
    void loTecleadoSigueAhi();
    void loQueChocaSeDice_data();
    void loQueChocaSeDice();
    void unMaestroSeVeComoEsAhora();
    void loEscritoPorPrimeraVezTambien();
    void loQueHaGuardadoUnCompanero();
    void trasUnAvisoSeSigueEscribiendo();
    // Runs after each test and each data row. The list is forgotten with the views, so the next
    // Abre() presses its button again.
    void cleanup()
    {
        CierraVistas();
        m_lista = nullptr;
    }
    void cleanupTestCase() { Termina(); }

private:
    /// The first record of a list, in a view of its own.
    ZCViewMapVision* Abre(const QString& lista);
    void Escribe(const char* campo, const QString& texto);
    void Acepta();
    QString Muestra(ZCViewMapVision* vista, const char* campo);

    ZCViewMapVision* m_lista = nullptr;
};

void tst_dos_vistas::initTestCase()
{
    const QString motivo = ArrancaYEntra();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_yo.PonFotos(qEnvironmentVariable("FOTOS"), "dos");
    Atiende();
}

ZCViewMapVision* tst_dos_vistas::Abre(const QString& lista)
{
    // Only the first call in a test presses the button of the list. The later ones return to the
    // view kept, and so to the same row, without looking at lista any more.
    if (!m_lista) {
        m_yo.Pulsa(lista);
        m_lista = m_ventana->GetCurrentView();
    }
    m_ventana->SetCurrentView(m_lista);
    auto* tabla = m_lista->findChild<QTableView*>();
    QTest::qWaitFor([&] { return tabla->model()->index(0, 2).data() != QVariant("..."); }, Persona::mucho);
    Persona::ClicEnFila(tabla, 0, 2);
    m_yo.Tecla(Qt::Key_Return);
    // The form opens some time after Return. If it does not, m_lista itself is returned once the
    // time is up.
    QTest::qWaitFor([this] { return m_ventana->GetCurrentView() != m_lista; }, Persona::mucho);
    return m_ventana->GetCurrentView();
}

void tst_dos_vistas::Escribe(const char* campo, const QString& texto)
{
    m_yo.Escribe(m_yo.Control(campo), texto);
    m_yo.Tecla(Qt::Key_Tab);
}

void tst_dos_vistas::Acepta()
{
    // Counted before the button is pressed, because an accepted form is known by its view being
    // gone. A QVERIFY that fails in here marks the test as failed but returns only from this
    // helper.
    const int abiertas = m_ventana->GetNumeroViews();
    m_yo.Pulsa("Aceptar");
    QVERIFY(QTest::qWaitFor([=] { return m_ventana->GetNumeroViews() < abiertas; }, Persona::mucho));
}

QString tst_dos_vistas::Muestra(ZCViewMapVision* vista, const char* campo)
{
    m_ventana->SetCurrentView(vista);
    return m_yo.Muestra(campo);
}

void tst_dos_vistas::loGuardadoSeVeEnLaOtra()
{
    ZCViewMapVision* una = Abre("Artículos");
    Abre("Artículos");
    Escribe("PRECIO", "7,77");
    // Half a second goes by before each look, and the wait ends at the first look that finds no
    // request. What is listed at the end of the test then comes from accepting.
    QVERIFY(QTest::qWaitFor(
        [this] { // pictures may still be on their way
            QTest::qWait(500);
            return m_ribera->Peticiones().isEmpty();
        },
        Persona::mucho));
    Acepta();
    QCOMPARE(m_lista->findChild<QTableView*>()->model()->index(0, 4).data().toString(), QString("7,77"));
    QTRY_COMPARE_WITH_TIMEOUT(Muestra(una, "PRECIO"), QString("7,77"), Persona::mucho);
    // Nobody has asked for a record anew, only for those that belong to it now.
    QCOMPARE(m_ribera->Peticiones().filter(QRegularExpression("^R(?!25|16)")), QStringList("R10 ARTICULOS"));
}

void tst_dos_vistas::loTecleadoSigueAhi()
{
    ZCViewMapVision* una = Abre("Artículos");
    Escribe("NAME", "Otro nombre");
    Abre("Artículos");
    Escribe("PRECIO", "8,88");
    Acepta();
    // The view left behind takes the new price and keeps the name that was typed. The two have
    // changed different fields, so accepting this one afterwards raises no message.
    QTRY_COMPARE_WITH_TIMEOUT(Muestra(una, "PRECIO"), QString("8,88"), Persona::mucho);
    QCOMPARE(Muestra(una, "NAME"), QString("Otro nombre"));
    m_mensajes.clear();
    Acepta();
    QCOMPARE(m_mensajes, QStringList());
}

/// He has changed it since this window read it, and nobody here has asked for anything meanwhile.
void tst_dos_vistas::loQueHaGuardadoUnCompanero()
{
    constexpr int msPronto = 5000;
    Abre("Artículos");
    const QString codigo = m_yo.Muestra("ID");
    m_ventana->closeView();
    Sesion sesion(m_ribera->GetAcceso());
    Ficha suya = sesion.LeeUna("ARTICULOS", "ID", codigo);
    sesion.Bloquea(suya);
    suya.Pon("PRECIO", ZCDecimal("3.21"));
    sesion.Modifica(suya);
    sesion.Confirma();
    Abre("Artículos");
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("PRECIO"), QString("3,21"), msPronto);
}

void tst_dos_vistas::loQueChocaSeDice_data()
{
    QTest::addColumn<bool>("deOtro");
    QTest::addColumn<QString>("precio");
    QTest::newRow("de otra ventana") << false << "4,44";
    QTest::newRow("de otro usuario") << true << "5,55";
}

void tst_dos_vistas::loQueChocaSeDice()
{
    QFETCH(bool, deOtro);
    QFETCH(QString, precio);
    Abre("Artículos");
    const QString codigo = m_yo.Muestra("ID");
    ZCViewMapVision* una = m_ventana->GetCurrentView();
    Escribe("PRECIO", precio);
    if (deOtro) {
        Sesion sesion(m_ribera->GetAcceso());
        Ficha suya = sesion.LeeUna("ARTICULOS", "ID", codigo);
        sesion.Bloquea(suya);
        suya.Pon("PRECIO", ZCDecimal("6.66"));
        sesion.Modifica(suya);
        sesion.Confirma();
        // The look for changes and the signal after it are set off here by hand rather than waited
        // for. The other branch needs neither, since the change is made in this same window.
        QVERIFY(GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true));
        emit m_cliente->refrescoCache();
        QTest::qWait(100);
    } else {
        Abre("Artículos");
        Escribe("PRECIO", "6,66");
        Acepta();
    }
    QCOMPARE(Muestra(una, "PRECIO"), precio);
    m_mensajes.clear();
    // Pressed directly and not through Acepta(), which waits for the view to close: the first
    // press only brings the message. The second one stores his price over the 6,66.
    m_yo.Pulsa("Aceptar");
    QTRY_COMPARE_WITH_TIMEOUT(m_mensajes.size(), 1, Persona::mucho);
    QVERIFY2(m_mensajes.first().contains("usted en otra ventana") && m_mensajes.first().contains("6,66"),
             qPrintable(m_mensajes.first()));
    Acepta();
    QCOMPARE(Sesion(m_ribera->GetAcceso()).LeeUna("ARTICULOS", "ID", codigo).Numero("PRECIO"),
             ZCDecimal(precio.replace(',', '.').toLatin1().constData()));
}

void tst_dos_vistas::unMaestroSeVeComoEsAhora()
{
    Abre("Clientes");
    const QString nombre = m_yo.Muestra("NAME");
    m_ventana->closeView();
    m_yo.Pulsa("Nueva factura");
    ZCViewMapVision* factura = m_ventana->GetCurrentView();
    Escribe("CLIENTE_NAME", nombre);
    Abre("Clientes");
    QCOMPARE(m_yo.Muestra("NAME"), nombre);
    Escribe("NAME", nombre + " e hijos");
    Acepta();
    QTRY_COMPARE_WITH_TIMEOUT(Muestra(factura, "CLIENTE_NAME"), nombre + " e hijos", Persona::mucho);
}

/// The delivery of a customer is a record of its own, which most do not have.
void tst_dos_vistas::loEscritoPorPrimeraVezTambien()
{
    // Looks in the current view, so the view wanted has to be set first. The tab is clicked before
    // the field is searched for; without a HORARIO on any page the result is null.
    const auto horario = [this] {
        for (QTabBar* barra : m_ventana->GetCurrentView()->findChildren<QTabBar*>())
            for (int i = 0; i < barra->count(); ++i)
                if (barra->tabText(i) == "Reparto")
                    Persona::Clic(barra, barra->tabRect(i).center());
        for (const auto* pagina : m_yo.Formulario()->findChildren<ZCPVControlFormulario*>())
            if (auto* campo = qobject_cast<QLineEdit*>(pagina->GetControl(ZCIdentificadorPrimario("HORARIO"))))
                return campo;
        return static_cast<QLineEdit*>(nullptr);
    };
    ZCViewMapVision* una = Abre("Clientes");
    QCOMPARE(horario()->text(), QString());
    Abre("Clientes");
    m_yo.Escribe(horario(), "De noche");
    Acepta();
    m_ventana->SetCurrentView(una);
    QCOMPARE(horario()->text(), QString("De noche"));
}

/// Return has pressed a button, and what it wanted was refused in a message.
void tst_dos_vistas::trasUnAvisoSeSigueEscribiendo()
{
    Abre("Artículos");
    Sesion otra(m_ribera->GetAcceso());
    Ficha suya = otra.LeeUna("ARTICULOS", "ID", m_yo.Muestra("ID"));
    otra.Bloquea(suya);
    // Typed through m_yo and not through Escribe(), whose Tab would leave the field. Return then
    // meets a record locked by the other session, and the keyboard must be in the same field once
    // the message is gone.
    m_yo.Escribe(m_yo.Control("PRECIO"), "3,33");
    const QWidget* campo = m_ventana->focusWidget();
    m_mensajes.clear();
    m_yo.Tecla(Qt::Key_Return);
    QTRY_COMPARE_WITH_TIMEOUT(m_mensajes.size(), 1, Persona::mucho);
    QTRY_VERIFY_WITH_TIMEOUT(!QApplication::activeModalWidget(), Persona::mucho);
    QCOMPARE(m_ventana->focusWidget(), campo);
}

QTEST_MAIN(tst_dos_vistas)
#include "tst_dos_vistas.moc"
