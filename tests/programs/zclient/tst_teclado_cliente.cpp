/*
 * Works through the invoices with the keyboard alone: filters, sorts, corrects, deletes and sends
 * to the basket, then repeats an invoice with a wizard. Keys go to whatever Donde finds at that
 * moment. Since a dialog or menu may hold up the code that opens it, its steps are queued with
 * Despues before the key or action that opens it, and run from a timer. A second session, m_otro,
 * prepares the invoices and checks most of the results apart from the window. Both tests share the
 * window and the data, and Vuelve gives the window the keyboard back between steps.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/dialogs/ZCMultiVistaWizard.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Espera.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Sesion.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QAbstractItemView>
#include <QDialog>
#include <QMenu>
#include <QMessageBox>
#include <QPushButton>
#include <QTableView>
#include <QtTest>

#include <functional>

/// What people do with a list of invoices when they have no mouse, in the client's window and with a real server.
class tst_teclado_cliente : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();
    // Leaves one invoice fewer than it found; repiteUnaFactura counts for itself and does not
    // depend on that number.
    void lasFacturasGrandes();
    void repiteUnaFactura();

private:
    /// Who gets the keys.
    static QWidget* Donde()
    {
        // An open popup gets the keys before the focus widget of the window does, so it is asked
        // first. With neither popup nor focus the active window is the answer, which may be null.
        QWidget* popup = QApplication::activePopupWidget();
        QWidget* donde = popup ? (popup->focusWidget() ? popup->focusWidget() : popup) : QApplication::focusWidget();
        return donde ? donde : QApplication::activeWindow();
    }
    // Gives the modal dialog only once it is also the active window. Until then it is null, and a
    // step that asks for it returns false and is tried again.
    static QWidget* DialogoActivo()
    {
        QWidget* dialogo = QApplication::activeModalWidget();
        const QWidget* activa = QApplication::activeWindow();
        if (dialogo && !(activa && activa->isVisible()))
            dialogo->activateWindow(); // a list gets the keyboard late, when it has closed already
        return dialogo && dialogo->isActiveWindow() ? dialogo : nullptr;
    }
    /// Without a display nobody gives the window the keyboard back when a dialog closes.
    bool Vuelve() const
    {
        m_ventana->activateWindow();
        return QTest::qWaitForWindowActive(m_ventana.get());
    }
    static void Tecla(int tecla, Qt::KeyboardModifiers con = {}) { QTest::keyClick(Donde(), Qt::Key(tecla), con); }
    static void Teclea(const QString& texto) { QTest::keyClicks(Donde(), texto); }
    /// Walks with the Tab key to a button, and presses it.
    static bool PulsaBoton(const QString& texto)
    {
        // Sixty tabs are the limit, so a button that is missing ends in false and not in an
        // endless round. The ampersand of the shortcut is taken out of a copy of the text:
        // "&Aceptar" matches "Aceptar".
        for (int i = 0; i < 60; ++i) {
            auto* boton = qobject_cast<QPushButton*>(Donde());
            if (boton && boton->text().remove('&') == texto) {
                // A button that opens a modal dialog may return from here only after that dialog
                // has closed, so its answer must have been queued before.
                Tecla(Qt::Key_Space);
                return true;
            }
            Tecla(Qt::Key_Tab);
        }
        return false;
    }
    /// In a dialog or menu that is about to open: does one step after the other, each as soon as it can. A step may
    /// open the next dialog, and end after it.
    void Despues(const QList<std::function<bool()>>& pasos, int intentos = 0)
    {
        // Each step gets about 400 tries at 30 ms, some 12 seconds, before the queue is given up.
        constexpr int muchos = 400, ms = 30;
        if (pasos.isEmpty())
            return;
        m_siguiente = new QTimer(this);
        m_siguiente->setSingleShot(true);
        // The list of steps is copied into the timer's function and outlives the call. What a step
        // itself captures by reference does not: those locals must live until the queue is done.
        connect(m_siguiente, &QTimer::timeout, this, [=] {
            if (intentos > muchos) {
                // Giving up only warns. Closing the dialog lets the code that it holds up go on,
                // so that the checks of the test can fail instead of hanging.
                QWidget* dialogo = QApplication::activeModalWidget();
                qWarning("%d steps are left, and %s has the keyboard", pasos.size(),
                         Donde()->metaObject()->className());
                if (dialogo && !qEnvironmentVariableIsEmpty("FOTOS"))
                    dialogo->grab().save(qEnvironmentVariable("FOTOS") + "/atascado.png");
                if (dialogo)
                    dialogo->close();
                return;
            }
            // Counts the firings, so that after a step it can be seen whether others ran while it
            // was busy.
            const int turno = ++m_turno;
            // The rest is queued before the step runs, because the step may open a dialog and
            // return only when that closes; those behind it then work inside the dialog. If A of
            // A, B, C returns false and nothing else has fired, the timer for B, C is stopped and
            // all three are queued again. If the count has moved on, later steps have had their
            // turn, and the false is ignored.
            Despues(pasos.mid(1));
            if (!pasos.first()() && m_turno == turno) {
                // Not yet: those behind it wait, too.
                if (pasos.size() > 1)
                    m_siguiente->stop();
                Despues(pasos, intentos + 1);
            }
        });
        m_siguiente->start(ms);
    }
    /// Of the menu that the menu key opens.
    void Menu(const QString& texto, QList<std::function<bool()>> pasos = {})
    {
        // The choice in the menu becomes the first step, and the given ones follow for the dialog
        // that it opens.
        pasos.prepend([texto] {
            const auto* menu = qobject_cast<QMenu*>(QApplication::activePopupWidget());
            if (!menu)
                return false;
            // Goes down entry by entry until the highlighted one has the text. Forty without a
            // match give false, and the search starts again on the next try.
            for (int i = 0; i < 40; ++i) {
                Tecla(Qt::Key_Down);
                if (menu->activeAction() && menu->activeAction()->text().remove('&') == texto) {
                    Tecla(Qt::Key_Return);
                    return true;
                }
            }
            return false;
        });
        // Queued before the event is sent, since sendEvent may not return until the menu has
        // closed.
        Despues(pasos);
        QWidget* donde = Donde();
        // Sent by hand with the keyboard as its reason, at the middle of the widget that has the
        // focus.
        QContextMenuEvent evento(QContextMenuEvent::Keyboard, donde->rect().center(),
                                 donde->mapToGlobal(donde->rect().center()));
        QApplication::sendEvent(donde, &evento);
    }
    QString Titulo() const { return m_ventana->GetCurrentView() ? m_ventana->GetCurrentView()->m_szTitulo : QString(); }
    QStringList Columna(const QTableView* tabla, int columna) const
    {
        QStringList textos;
        for (int fila = 0; fila < tabla->model()->rowCount(); ++fila)
            textos << tabla->model()->index(fila, columna).data().toString();
        return textos;
    }

    // Declared in the order in which they are made, so that each goes before those it was built
    // on.
    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_ribera;
    // A second session on the same server, used to write and read records without the window.
    std::unique_ptr<Sesion> m_otro;
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<ZCClientWindow> m_ventana;
    QTimer* m_siguiente = nullptr; ///< of the steps that are left
    // Goes up with each firing that runs a step; compared in Despues.
    int m_turno = 0;
};

void tst_teclado_cliente::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    // The window of a wait takes the keyboard, which nobody gives back without a display.
    SetFuncionEspera(nullptr);
    m_ribera = std::make_unique<ClienteRibera>();
    m_cliente = m_ribera->Entra();
    QVERIFY(m_cliente);
    m_otro = std::make_unique<Sesion>(m_ribera->GetAcceso());
    // None of them has been issued: they can still be corrected and deleted.
    for (int i = 0; i < 5; ++i) {
        // The customers go down from 00005 to 00001 while the invoices are entered, so these five
        // are in order only after a real sort. Their bases, 5000 to 5004, put them well above the
        // filter of 500.
        Ficha factura = m_otro->Nueva("FACTURAS");
        factura.Pon("CLIENTE", QString("0000%1").arg(5 - i)).Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
        factura.Pon("BASE", ZCDecimal(5000 + i));
        m_otro->Agrega(factura);
    }
    m_otro->Confirma();
    m_ventana = std::make_unique<ZCClientWindow>(m_cliente.get());
    m_ventana->resize(1000, 640);
    m_ventana->show();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
}

// Undone in the reverse order: the window uses the client, and both sessions use the server. The
// application goes last, with the test object.
void tst_teclado_cliente::cleanupTestCase()
{
    m_ventana.reset();
    m_cliente.reset();
    m_otro.reset();
    m_ribera.reset();
}

void tst_teclado_cliente::lasFacturasGrandes()
{
    // The number of rows to expect is worked out from the second session, and includes large
    // invoices that were there before the five new ones.
    int grandes = 0;
    for (const Ficha& factura : m_otro->Lee("FACTURAS", "ID"))
        grandes += factura.Numero("TOTAL") > ZCDecimal(500);
    QVERIFY(grandes >= 5);
    Tecla(Qt::Key_T, Qt::AltModifier); // the menu "Ventas", and its second entry
    // Without this wait the next keys would go to the window and not to the menu.
    QTRY_VERIFY(QApplication::activePopupWidget());
    for (const int tecla : {Qt::Key_Home, Qt::Key_Down, Qt::Key_Return})
        Tecla(tecla);
    QTRY_COMPARE(Titulo(), QString("Facturas"));
    const QPointer<QTableView> tabla(m_ventana->GetCurrentView()->findChild<QTableView*>());
    QVERIFY(tabla);
    QVERIFY(Vuelve());
    QTRY_VERIFY(tabla->hasFocus());

    // Above 500: a field, an operator, a figure.
    const auto elige = [](const char* texto) {
        // A step for a list that has dropped down: typing jumps to the entry and Return takes it.
        // It waits while no popup is open.
        return [texto] {
            auto* lista = qobject_cast<QAbstractItemView*>(Donde());
            if (!lista || !QApplication::activePopupWidget())
                return false;
            Teclea(texto);
            Tecla(Qt::Key_Return);
            return true;
        };
    };
    // A step for a key meant for the dialog itself. It waits until the popup of the step before
    // has closed, or the list would swallow the key.
    const auto pulsa = [](int tecla, Qt::KeyboardModifiers con = {}) {
        return [tecla, con] {
            if (!DialogoActivo() || QApplication::activePopupWidget())
                return false;
            Tecla(tecla, con);
            return true;
        };
    };
    // F5 offers the fields and F3 the operators; the figure is typed, and Ctrl+Return accepts. All
    // six steps are queued before Ctrl+F3 opens the dialog.
    Despues({pulsa(Qt::Key_F5), elige("Total"), pulsa(Qt::Key_F3), elige(">"),
             [] {
                 if (!DialogoActivo() || QApplication::activePopupWidget())
                     return false;
                 Teclea("500");
                 return true;
             },
             pulsa(Qt::Key_Return, Qt::ControlModifier)});
    Tecla(Qt::Key_F3, Qt::ControlModifier);
    QTRY_COMPARE(tabla->model()->rowCount(), grandes);

    // By customer.
    QVERIFY(Vuelve() && tabla->hasFocus());
    Menu("Ordenar", {[] {
             if (!DialogoActivo())
                 return false;
             Teclea("Cliente");
             Tecla(Qt::Key_Return);
             return true;
         }});
    auto* vista = m_ventana->GetCurrentView()->findChild<ZCPVControlLista*>();
    QVERIFY(vista);
    // The customers in the order of the list, read from the second session and not from the cells.
    // Each code goes to the position that its record has in the list: if the first one found
    // belongs at 3, three empty places are made before it and filled as the others turn up.
    // Invoices outside the filter have no position and are skipped.
    const auto clientes = [&] {
        QStringList codigos;
        const ZCTabladir& lista = vista->GetLista()->GetTabladir();
        for (Ficha& factura : m_otro->Lee("FACTURAS", "ID"))
            if (const int n = lista.LocalizarDir(factura.GetRegistro().GetDir()); n >= 0) {
                while (codigos.size() <= n)
                    codigos << QString();
                codigos[n] = factura.Texto("CLIENTE");
            }
        return codigos;
    };
    const auto ordenados = [&] {
        const QStringList codigos = clientes();
        return std::is_sorted(codigos.cbegin(), codigos.cend());
    };
    // Tried again until the new order has arrived; a failure prints the customers as they stood.
    QTRY_VERIFY2(ordenados(), qPrintable(clientes().join(' ')));

    // One is corrected.
    QVERIFY(Vuelve());
    // The first row whose column 6 says that it is not issued yet, or -1.
    const auto pendiente = [&] {
        for (int fila = 0; fila < tabla->model()->rowCount(); ++fila)
            if (tabla->model()->index(fila, 6).data().toString() == "Por emitir")
                return fila;
        return -1;
    };
    // Cells that show "..." are waited for, so that a row is chosen only once the whole column can
    // be read.
    QTRY_VERIFY(pendiente() >= 0 && !Columna(tabla, 6).contains("..."));
    const auto ve = [&](int fila) {
        Tecla(Qt::Key_Home, Qt::ControlModifier);
        while (tabla->currentIndex().row() < fila)
            Tecla(Qt::Key_Down);
    };
    ve(pendiente());
    // Kept before Return, because the form then takes the place of the list and the record is read
    // again later by this number.
    const zdir corregida = vista->GetDirActual();
    Tecla(Qt::Key_Return);
    QTRY_VERIFY(Titulo().startsWith("Factura por emitir"));
    auto* formulario = m_ventana->GetCurrentView()->findChild<ZCPVControlFormulario*>();
    const QWidget* observaciones = formulario->GetControl(Id("OBSERVACIONES"));
    QVERIFY(observaciones);
    // The focus may sit on a widget inside the control, so its descendants count as well. The
    // first 21 tabs are plain and the remaining ones go with Ctrl, which gets past a control that
    // keeps the plain Tab.
    for (int i = 0; i < 40 && Donde() != observaciones && !observaciones->isAncestorOf(Donde()); ++i)
        Tecla(Qt::Key_Tab, i > 20 ? Qt::ControlModifier : Qt::NoModifier);
    Teclea("Llamar antes");
    Tecla(Qt::Key_Return, Qt::ControlModifier);
    // It closes a little later.
    if (!QTest::qWaitFor([this] { return Titulo() == "Facturas"; }, 10000))
        QVERIFY(PulsaBoton("Aceptar"));
    QTRY_COMPARE(Titulo(), QString("Facturas"));
    // Reads the record afresh instead of trusting the form. The remarks are an object field, and
    // are loaded by a call of their own after the record.
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("FACTURAS");
    QVERIFY(ficha->Leer(corregida));
    QVERIFY(ficha->LoadCampoObjeto(Id("OBSERVACIONES")));
    QString escrito;
    ficha->GetRegistro()->GetCampoObjeto(Id("OBSERVACIONES"))->GetTexto(escrito);
    QCOMPARE(escrito, QString("Llamar antes"));

    // One is deleted.
    QVERIFY(Vuelve());
    QTRY_VERIFY(tabla->hasFocus());
    QTRY_VERIFY(pendiente() >= 0 && !Columna(tabla, 6).contains("..."));
    // Takes the row below the current one. That too must be an invoice not yet issued, which the
    // title of the form confirms.
    Tecla(Qt::Key_Down);
    const zdir borrada = vista->GetDirActual();
    // Delete only opens the form; the button in it asks first, and the answer is queued before the
    // button is pressed.
    Tecla(Qt::Key_Delete);
    QTRY_VERIFY(Titulo().startsWith("Factura por emitir"));
    Despues({[] {
        const auto* pregunta = qobject_cast<QMessageBox*>(DialogoActivo());
        // The text comes from the Yes button itself, so the step does not depend on the language
        // of the box.
        return pregunta && PulsaBoton(pregunta->button(QMessageBox::Yes)->text().remove('&'));
    }});
    QVERIFY(PulsaBoton("Eliminar"));
    QTRY_COMPARE(Titulo(), QString("Facturas"));
    QTRY_COMPARE(tabla->model()->rowCount(), grandes - 1);
    QVERIFY(!vista->GetLista()->GetTabladir().Contiene(borrada));
    // Gone from the list is not enough: the record itself must no longer be readable.
    QVERIFY(!ficha->Leer(borrada));

    // Two go to the basket.
    QVERIFY(Vuelve());
    QTRY_VERIFY(tabla->hasFocus());
    Tecla(Qt::Key_Home, Qt::ControlModifier);
    // With Shift the selection grows from the first row to the second.
    Tecla(Qt::Key_Down, Qt::ShiftModifier);
    ZCTabladir elegidas;
    QVERIFY(vista->GetMultiSeleccion(elegidas));
    QCOMPARE(elegidas.count(), 2U);
    Menu("Enviar seleccionadas a la cesta");
    const ZCMapObjeto* cesta = GetEstibador()->GetCaja("ribera.zca")->GetObjeto(moCesta, Id("POR_RECLAMAR"));
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunApp* dueno = m_cliente->GetRaiz()->GetSucursalCesta(cesta->GetFullID(), id);
    QVERIFY(dueno);
    // The copy belongs to the caller, hence the unique_ptr. While there is none the answer is
    // empty, and the comparison below keeps trying.
    const auto enLaCesta = [&] {
        const std::unique_ptr<ZCTabladir> lista(dueno->CreaCopiaTabladirCesta(id));
        return lista ? lista->GetDirs() : QVector<quint32>();
    };
    QTRY_COMPARE(enLaCesta(), elegidas.GetDirs());
    if (!qEnvironmentVariableIsEmpty("FOTOS"))
        m_ventana->grab().save(qEnvironmentVariable("FOTOS") + "/teclado.png");

    // And the rest is leafed through.
    QVERIFY(Vuelve());
    // As many presses as rows are enough from any starting row; once on the last one, Down has to
    // stay there. On the way, the current record must match the list at the current row.
    for (int i = 0; i < tabla->model()->rowCount(); ++i) {
        QCOMPARE(vista->GetDirActual(), vista->GetLista()->GetTabladir().at(unsigned(tabla->currentIndex().row())));
        Tecla(Qt::Key_Down);
    }
    QCOMPARE(tabla->currentIndex().row(), tabla->model()->rowCount() - 1);
}

/// A wizard that is left makes no invoice; one that is finished makes one with the same lines.
void tst_teclado_cliente::repiteUnaFactura()
{
    const ZCMapObjeto* accion = GetEstibador()->GetCaja("ribera.zca")->GetObjeto(moAction, Id("REPETIR"));
    const int antes = m_otro->Lee("FACTURAS", "ID").size();
    // Null unless the active dialog is the wizard, so that steps can wait for it.
    const auto asistente = [] { return qobject_cast<ZCMultiVistaWizard*>(DialogoActivo()); };
    Despues({[&] {
        if (!asistente())
            return false;
        Tecla(Qt::Key_Escape);
        return true;
    }});
    QVERIFY(Vuelve());
    m_ventana->RunAction(accion);
    // Compared at once, without trying again: it counts on RunAction returning after the wizard
    // has been left.
    QCOMPARE(m_otro->Lee("FACTURAS", "ID").size(), antes);

    QString mensaje, numero;
    // Waits until the button is enabled before it walks to it, since a wizard may hold a button
    // back until its page is ready.
    const auto boton = [&](const QString& texto) {
        return [=] {
            if (asistente())
                for (const QPushButton* uno : asistente()->findChildren<QPushButton*>())
                    if (uno->text().remove('&') == texto && uno->isEnabled())
                        return PulsaBoton(texto);
            return false;
        };
    };
    Despues({[&] {
                 // The fourth row stands for the rest: while it shows "..." the invoices are still
                 // arriving.
                 const auto* tabla = asistente() ? qobject_cast<QTableView*>(Donde()) : nullptr;
                 if (!tabla || tabla->model()->index(3, 0).data() == QVariant("..."))
                     return false;
                 // Goes down at least once, and on past rows without a number, but not beyond the
                 // last. The number is kept to find the original again after the wizard.
                 do { // past those that have just been begun
                     Tecla(Qt::Key_Down);
                     numero = tabla->currentIndex().siblingAtColumn(0).data().toString();
                 } while (numero.isEmpty() && tabla->currentIndex().row() < tabla->model()->rowCount() - 1);
                 Tecla(Qt::Key_Return); // on to its lines
                 return true;
             },
             [&] {
                 // The focus may still be in the table of invoices. A table with at least 8
                 // columns and some row is taken for the page of lines.
                 const auto* tabla = qobject_cast<QTableView*>(Donde());
                 if (!tabla || tabla->model()->columnCount() < 8 || !tabla->model()->rowCount())
                     return false;
                 if (!qEnvironmentVariableIsEmpty("FOTOS"))
                     asistente()->grab().save(qEnvironmentVariable("FOTOS") + "/repetir.png");
                 Tecla(Qt::Key_Down);
                 return true;
             },
             boton("Finalizar"),
             [&] {
                 const auto* caja = qobject_cast<QMessageBox*>(DialogoActivo());
                 if (!caja)
                     return false;
                 // Kept for the check after the queue, which waits until this step has filled it.
                 mensaje = caja->text();
                 Tecla(Qt::Key_Return);
                 return true;
             }});
    QVERIFY(Vuelve());
    m_ventana->RunAction(accion);
    QTRY_VERIFY(mensaje.contains("factura nueva"));
    const QList<Ficha> facturas = m_otro->Lee("FACTURAS", "ID");
    QCOMPARE(facturas.size(), antes + 1);
    // The invoice chosen in the wizard, found by its number; the new one is taken to be the last
    // of those read by ID.
    const Ficha repetida = m_otro->LeeUna("FACTURAS", "NUMERO", numero);
    QCOMPARE(facturas.last().Texto("CLIENTE"), repetida.Texto("CLIENTE"));
    // One text for each line, article and quantity, in the order read, so that lines in another
    // order would also differ.
    const auto articulos = [&](const Ficha& factura) {
        QStringList textos;
        for (const Ficha& linea : m_otro->Lee("LINEAS", "ID", factura.Texto("ID")))
            textos << linea.Texto("ARTICULO") + ' ' + linea.Texto("CANTIDAD");
        return textos;
    };
    // Two invoices without lines would be equal too, and prove nothing.
    QVERIFY(!articulos(repetida).isEmpty());
    QCOMPARE(articulos(facturas.last()), articulos(repetida));
}

QTEST_MAIN(tst_teclado_cliente)
#include "tst_teclado_cliente.moc"
