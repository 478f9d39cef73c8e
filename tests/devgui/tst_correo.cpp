/*
 * Drives the mail window and the mail editor through their widgets, and checks what they show and
 * what they leave in the client that GetGestorZMailClient() hands out. That client outlives the
 * single tests, so their order counts: the reply in the second test goes to a message that the
 * first one left among those read. Messages are put straight into the client, and the event loop
 * is run by hand where the window has to notice them.
 */
#include "core/protocol/ZCGestorZMailClient.h"
#include "devgui/shell/ZCMailDlg.h"
#include "devgui/shell/ZCMailEditDlg.h"
#include "tests/core/values/Plazos.h"

#include <QAction>
#include <QApplication>
#include <QComboBox>
#include <QLineEdit>
#include <QScrollBar>
#include <QTabWidget>
#include <QTableView>
#include <QTimer>
#include <QtTest>

/// The internal mail, with nobody at the other end.
class TestCorreo : public QObject
{
    Q_OBJECT

private slots:
    void newestFirstAndReadOnceSeen();
    void replyAndNewMessage();
    void nothingIsSentBeforeItIsWritten();
    void aWholeFileInAMessageHoldsNobodyUp();
    void everyLineOfAMessageCanBeRead();
};

static ZCZatpMail* Mensaje(const QString& de, const QString& asunto, quint8 tipo = ZCZatpMail::Normal)
{
    auto* mail = new ZCZatpMail;
    mail->m_remitente.m_usuario = de;
    mail->m_asunto = asunto;
    mail->m_tipo = tipo;
    return mail;
}

// Goes by the exact caption and returns null when no action has it, so a caption that changes in
// the window has to change in the tests too.
static QAction* Accion(const ZCMailDlg& dialogo, const QString& texto)
{
    for (QAction* accion : dialogo.findChildren<QAction*>()) {
        if (accion->text() == texto)
            return accion;
    }
    return nullptr;
}

void TestCorreo::newestFirstAndReadOnceSeen()
{
    GetGestorZMailClient()->SetZMailsRecibidos({Mensaje("ana", "uno"), Mensaje("eva", "dos", ZCZatpMail::Alerta)});
    {
        ZCMailDlg dialogo("zatp://127.0.0.1:1", "luis", "s", nullptr);
        dialogo.show();
        QTableView* tabla = dialogo.GetCurrentTablaView();
        // Row 0 is "dos", the later of the two. Each arrival pushes it down by one row, so after
        // "tres" and "sin ver" it has to be the current one in row 2.
        tabla->selectRow(0);
        GetGestorZMailClient()->SetZMailsRecibidos({Mensaje("eva", "tres")});
        QCoreApplication::processEvents();
        // Another tab is in front when "sin ver" arrives, so that one stays unread while the three
        // before it count as read. The table was fetched earlier and is still that of the first
        // tab.
        dialogo.findChild<QTabWidget*>()->setCurrentIndex(3);
        GetGestorZMailClient()->SetZMailsRecibidos({Mensaje("ana", "sin ver")});
        QCoreApplication::processEvents();
        QStringList asuntos;
        for (int fila = 0; fila < tabla->model()->rowCount(); ++fila)
            asuntos << tabla->model()->index(fila, 1).data().toString();
        QCOMPARE(asuntos, (QStringList{"sin ver", "tres", "dos", "uno"}));
        QCOMPARE(tabla->currentIndex().row(), 2); // the same message as before
    }
    // The block above has ended the dialog by now, so the lists are those it leaves behind.
    QList<ZCZatpMail*> recibidos, leidos;
    GetGestorZMailClient()->GetZMailsRecibidos(recibidos);
    GetGestorZMailClient()->GetZMailsLeidos(leidos);
    QCOMPARE(recibidos.size(), 1);
    QCOMPARE(recibidos.first()->m_asunto, QStringLiteral("sin ver"));
    QCOMPARE(leidos.size(), 3);
    GetGestorZMailClient()->SetZMailsLeidos(recibidos);
}

void TestCorreo::replyAndNewMessage()
{
    ZCMailDlg dialogo("zatp://127.0.0.1:1", "luis", "s", nullptr);
    dialogo.show();
    QAction* responder = Accion(dialogo, "Responder");
    QVERIFY(!responder->isEnabled());
    dialogo.findChild<QTabWidget*>()->setCurrentIndex(1);
    // Row 1 is a message from "eva", left in the client by the test before.
    dialogo.GetCurrentTablaView()->selectRow(1);
    QVERIFY(responder->isEnabled());
    // Set up before trigger(), which returns when the editor has closed: the timer goes off in the
    // editor's own loop and finds it as the active modal window.
    QTimer::singleShot(0, [] {
        auto* carta = qobject_cast<ZCMailEditDlg*>(QApplication::activeModalWidget());
        QVERIFY(carta);
        carta->findChildren<QLineEdit*>().last()->setText("de acuerdo");
        carta->findChild<QComboBox*>()->setCurrentIndex(ZCZatpMail::Atencion);
        carta->accept();
    });
    responder->trigger();
    QList<ZCZatpMail*> enviar;
    GetGestorZMailClient()->GetZMailsEnviar(enviar);
    QCOMPARE(enviar.size(), 1);
    QCOMPARE(enviar.first()->m_destinatario.m_usuario, QStringLiteral("eva"));
    QCOMPARE(enviar.first()->m_remitente.m_usuario, QStringLiteral("luis"));
    QCOMPARE(enviar.first()->m_asunto, QStringLiteral("de acuerdo"));
    QCOMPARE(int(enviar.first()->m_tipo), int(ZCZatpMail::Atencion));
    dialogo.findChild<QTabWidget*>()->setCurrentIndex(2);
    QVERIFY(!responder->isEnabled());
}

void TestCorreo::nothingIsSentBeforeItIsWritten()
{
    ZCUsuariosEntry usuario;
    for (const char* nombre : {"ana", "eva"}) {
        usuario.m_nombre = nombre;
        const_cast<ZCUsuariosDir&>(GetGestorZMailClient()->GetUsuarios()).AddUsuario(usuario);
    }
    ZCZatpMail mail;
    ZCMailEditDlg carta(&mail, false, true, nullptr);
    carta.show();
    // Return leads on from field to field: "ev" is completed to "eva", then come the subject and
    // the text. In the text it is a line break, hence "Dos cajas\n" below, and the editor has to
    // be still open.
    for (const char* texto : {"ev", "Pedido", "Dos cajas"}) {
        QTest::keyClicks(carta.focusWidget(), texto);
        QTest::keyClick(carta.focusWidget(), Qt::Key_Return);
    }
    QVERIFY(carta.isVisible());
    carta.accept();
    QCOMPARE(mail.m_destinatario.m_usuario, QStringLiteral("eva"));
    QCOMPARE(mail.m_asunto, QStringLiteral("Pedido"));
    QCOMPARE(mail.m_texto, QStringLiteral("Dos cajas\n"));
}

void TestCorreo::aWholeFileInAMessageHoldsNobodyUp()
{
    const QString fichero(5000000, QLatin1Char('x'));
    GetGestorZMailClient()->SetZMailsRecibidos({Mensaje("ana", fichero), Mensaje("ana", fichero)});
    ZCMailDlg dialogo("zatp://127.0.0.1:1", "luis", "s", nullptr);
    // The clock starts when the window has been built, so what counts is the ten paintings of two
    // subjects with five million letters each.
    QElapsedTimer reloj;
    reloj.start();
    for (int veces = 0; veces < 10; ++veces)
        dialogo.grab();
    QVERIFY2(reloj.elapsed() < msSinEsperar, qPrintable(QString::number(reloj.elapsed())));
}

void TestCorreo::everyLineOfAMessageCanBeRead()
{
    ZCZatpMail* mail = Mensaje("ana", "lista");
    mail->m_texto = QStringLiteral("un punto\n").repeated(60) + QStringLiteral("y una frase larga ").repeated(40);
    GetGestorZMailClient()->SetZMailsRecibidos({mail});
    ZCMailDlg dialogo("zatp://127.0.0.1:1", "luis", "s", nullptr);
    dialogo.show();
    const QTableView* tabla = dialogo.GetCurrentTablaView();
    // A row can be read to its end when it is high enough for its lines and the scroll bar reaches
    // its foot: the maximum and the visible height together have to cover the row, which takes a
    // bar that counts in pixels.
    const auto cabe = [&](int lineas) {
        const int alto = tabla->rowHeight(0);
        return alto >= lineas * tabla->fontMetrics().lineSpacing() &&
               tabla->verticalScrollBar()->maximum() + tabla->viewport()->height() >= alto;
    };
    // Sixty lines end in a break and the long sentence makes at least one more, hence 61. In half
    // the width that sentence wraps, and there has to be room for 40 more. The height may follow a
    // little later, so both are tried repeatedly.
    QTRY_VERIFY(cabe(61));
    dialogo.resize(dialogo.width() / 2, dialogo.height());
    QTRY_VERIFY(cabe(61 + 40));
}

QTEST_MAIN(TestCorreo)
#include "tst_correo.moc"
