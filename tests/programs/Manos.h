/*
 * Drives a program with random input in a second process, from a seed and a number of steps. Pon
 * starts the same executable with both in an environment variable; there Empieza reads them and
 * creates the one object. Its timer calls Turno, which plays one queued event or, with the queue
 * empty, lets Paso choose an action that mostly queues new ones; after the last step Cierra closes
 * what is open. All this happens only while the event loop is idle. A second thread aborts a
 * program that hangs, and exit code and diary bring the outcome back to Espera.
 */
#pragma once

#include "devgui/shell/ZCEsperaServidor.h"

#include <QAbstractButton>
#include <QAbstractEventDispatcher>
#include <QAbstractItemView>
#include <QAbstractSpinBox>
#include <QApplication>
#include <QComboBox>
#include <QDir>
#include <QFile>
#include <QFileDialog>
#include <QLabel>
#include <QLineEdit>
#include <QMainWindow>
#include <QMenu>
#include <QMenuBar>
#include <QPlainTextEdit>
#include <QPointer>
#include <QProcess>
#include <QPushButton>
#include <QQueue>
#include <QRandomGenerator>
#include <QRegularExpression>
#include <QTabBar>
#include <QTextEdit>
#include <QTimer>
#include <QtTest>

#include <atomic>
#include <csignal>
#include <ctime>
#include <functional>
#include <pthread.h>
#include <thread>
#include <unistd.h>

/// For tests: hands that press, type, drag and answer at random, in a program of its own process. All that they do goes
/// to a window of the platform, as from a desktop, and never into the middle of what the program is doing. At the end
/// they close the main window. `Pon` and `Espera` are the side of the test. On the other one the program's `main` runs,
/// with `Empieza` at its start and `Acaba` behind it.
class Manos : public QObject
{
public:
    // Holds seed and steps, such as "7 500". That it is set at all marks the process with the
    // hands.
    static constexpr const char* variable = "MANOS";

    /// What is left alone, and what is typed.
    struct Costumbres
    {
        // Must be given: an expression without a pattern is found in every text, and then no
        // command or button would be pressed.
        QRegularExpression nunca; ///< in the text of a command or button
        // Must not be empty, since Uno picks from it without asking.
        QStringList textos;
        // Must be set, because Paso calls it without a check.
        std::function<void(Manos&, QWidget*)> aVeces; ///< now and then, in the window in front, instead of a step
        // With 15, one step in fifteen on average; with 0 it is every step that gets as far as
        // this choice.
        int cada = 15;                                ///< so many steps, more or less
    };

    // The side of the test

    /// Starts this program anew, with hands. Settings, documents and the diary of the hands are in `casa`.
    static std::unique_ptr<QProcess> Pon(quint32 semilla, int pasos, const QString& casa, QProcessEnvironment entorno,
                                         const QStringList& argumentos = {})
    {
        QDir().mkpath(casa);
        entorno.insert(variable, QStringLiteral("%1 %2").arg(semilla).arg(pasos));
        // Home and the XDG directories all lie in the test's own directory, so a run neither reads
        // nor changes the settings of whoever starts it.
        entorno.insert("HOME", casa);
        entorno.insert("XDG_CONFIG_HOME", casa + "/config");
        entorno.insert("XDG_DATA_HOME", casa + "/data");
        entorno.insert("XDG_CACHE_HOME", casa + "/cache");
        // Put behind options that are already there. Handling abort makes the sanitizer print the
        // stack when Vigila sends its signal.
        entorno.insert("ASAN_OPTIONS", entorno.value("ASAN_OPTIONS") + ":handle_abort=1:detect_leaks=0");
        auto proceso = std::make_unique<QProcess>();
        proceso->setProcessEnvironment(entorno);
        // The hands open their diary by a relative name, and Espera looks for it in this same
        // directory.
        proceso->setWorkingDirectory(casa);
        proceso->setProcessChannelMode(QProcess::ForwardedChannels);
        proceso->start(QCoreApplication::applicationFilePath(), argumentos);
        return proceso;
    }
    /// What went wrong, with the last steps; empty when all has been well.
    static QString Espera(QProcess& proceso)
    {
        // A little over 13 minutes for the whole run. A program that hangs is normally ended
        // earlier, by Vigila.
        const bool acaba = proceso.waitForFinished(800000);
        if (acaba && proceso.exitStatus() == QProcess::NormalExit && proceso.exitCode() == 0)
            return {};
        // Does nothing to a process that has ended. One that is late must be gone before its exit
        // code and its diary are read.
        proceso.kill();
        proceso.waitForFinished();
        QFile diario(proceso.workingDirectory() + "/diario");
        const QString todo = diario.open(QIODevice::ReadOnly) ? QString::fromUtf8(diario.readAll()) : QString();
        // Codes 1 and 3 may come from Acaba: no hands, or a warning. Only the end of the diary is
        // shown, where the last steps are.
        return QStringLiteral("ended with %1 after:\n%2").arg(proceso.exitCode()).arg(todo.right(6000));
    }

    // The side of the program

    static bool SonDeEsteProceso() { return qEnvironmentVariableIsSet(variable); }
    /// For a startup function. Hands stay until the process ends.
    static void Empieza(const Costumbres& costumbres)
    {
        const QString orden = qEnvironmentVariable(variable);
        qunsetenv(variable); // not for programs that this one starts
        // Runs once the event loop turns, so the program's start is not disturbed. "7 500" is
        // split at the space into seed 7 and 500 steps.
        QTimer::singleShot(
            0, qApp, [=] { new Manos(orden.section(' ', 0, 0).toUInt(), orden.section(' ', 1).toInt(), costumbres); });
    }
    /// The program's result, or that there was a warning.
    static int Acaba(int resultado)
    {
        if (!suyas)
            return 1; // it has not let them in
        // Said again at the end, because the step that caused a warning may lie far before the
        // part of the diary that Espera shows.
        for (const QString& aviso : qAsConst(suyas->m_avisos))
            suyas->Anota("Qt has said: " + aviso);
        // A warning outweighs the program's own result, even a good one.
        return suyas->m_avisos.isEmpty() ? resultado : 3;
    }

    // One line for each entry, with the number of the step in front; line breaks in texts become
    // spaces.
    void Anota(const QString& que)
    {
        m_diario.write(QStringLiteral("%1 %2\n").arg(m_paso).arg(QString(que).replace('\n', ' ')).toUtf8());
        // At once, because a process that is aborted or leaves by _exit would lose what is still
        // buffered.
        m_diario.flush();
    }
    // From 0 to n - 1, and 0 when n is 0 or less, as with a widget that has no width.
    int Azar(int n) { return n > 0 ? int(m_azar.bounded(n)) : 0; }
    // The list must have something in it; callers check that first.
    template<class T>
    T Uno(const QList<T>& varios)
    {
        return varios.at(Azar(varios.size()));
    }
    // The place is in the widget's own coordinates. Nothing is pressed here: the events go into
    // the queue and are played in later turns.
    void Clic(QWidget* widget, const QPoint& donde, Qt::MouseButton boton = Qt::LeftButton, bool doble = false,
              Qt::KeyboardModifiers con = {})
    {
        // Guarded, because an event played before may have closed the window.
        const QPointer<QWindow> ventana = widget->window()->windowHandle();
        const QPoint lugar = widget->mapTo(widget->window(), donde);
        m_reloj += 1000; // or two clicks would be a double one
        Raton(ventana, lugar, Qt::NoButton, QEvent::MouseMove, con);
        // With the clock at 1000, the move comes at 2010, the first press at 2020 and a second at
        // 2040, near enough for a double click.
        for (int i = 0; i < (doble ? 2 : 1); ++i) {
            Raton(ventana, lugar, boton, QEvent::MouseButtonPress, con);
            Raton(ventana, lugar, boton, QEvent::MouseButtonRelease, con);
        }
    }
    void Tecla(int tecla, Qt::KeyboardModifiers con = {}, const QString& texto = {})
    {
        // Two entries in the queue, each of which asks anew who has the keyboard. When the press
        // opens a dialog, the release can go there, as with a real key. Without a window in focus
        // the event is dropped.
        for (const QEvent::Type tipo : {QEvent::KeyPress, QEvent::KeyRelease})
            m_cola.enqueue([=] {
                if (QWindow* ventana = QGuiApplication::focusWindow())
                    qt_handleKeyEvent(ventana, tipo, tecla, con, texto);
            });
    }
    void Teclea(const QString& texto)
    {
        // Qt names letter keys by their capitals: 'a' is key A with the text "a", and 'A' is the
        // same key with Shift.
        for (const QChar letra : texto)
            Tecla(letra.toUpper().unicode(), letra.isUpper() ? Qt::ShiftModifier : Qt::NoModifier, letra);
    }

    /// What is seen in a window, and can be used.
    template<class T>
    static QList<T*> Utiles(const QWidget* ventana)
    {
        QList<T*> utiles;
        // The search also goes into dialogs that are children of this window; comparing the window
        // leaves those out. An empty visible region means scrolled away or clipped.
        for (T* widget : ventana->findChildren<T*>())
            if (widget->isVisible() && widget->isEnabled() && widget->window() == ventana &&
                !widget->visibleRegion().isEmpty())
                utiles.append(widget);
        return utiles;
    }

    /// One of them, if it may be pressed.
    template<class T>
    void Pulsa(const QList<T*>& todos)
    {
        QList<T*> botones;
        for (T* boton : todos)
            if (SeToca(boton->text() + boton->toolTip()))
                botones.append(boton);
        // Then the step passes without doing anything.
        if (botones.isEmpty())
            return;
        T* boton = Uno(botones);
        Anota("button " + Nombre(boton));
        // The middle of what is seen, since the middle of the whole button may be scrolled out of
        // sight.
        Clic(boton, boton->visibleRegion().boundingRect().center());
    }

private:
    Manos(quint32 semilla, int pasos, const Costumbres& costumbres)
        : m_costumbres(costumbres), m_azar(semilla), m_pasos(pasos), m_diario("diario")
    {
        // Open before the message handler is installed, because Escucha writes to it.
        m_diario.open(QIODevice::WriteOnly);
        suyas = this;
        deQt = qInstallMessageHandler(Escucha);
        QAbstractEventDispatcher* sucesos = QAbstractEventDispatcher::instance();
        // Only a loop that has nothing else to do waits. Who lets events through in the midst of his work does not.
        connect(sucesos, &QAbstractEventDispatcher::aboutToBlock, this, [this] { m_enReposo = true; });
        // While the program waits for the server, Turno does nothing and gives no sign of life.
        // Without the one given here, Vigila would take a long wait for a hang.
        connect(sucesos, &QAbstractEventDispatcher::awake, this, [this] {
            m_enReposo = false;
            if (ZCEsperaServidor::EstaEsperando() || ZCEsperaServidor::TieneProgreso(QApplication::activeModalWidget()))
                m_latido = Ahora();
        });
        // Nobody deletes this object, but a widget must be gone before the application is.
        connect(qApp, &QCoreApplication::aboutToQuit, this, [this] { delete m_otra; });
        clockid_t reloj;
        // Measures only the processor time of this thread, the one with the event loop.
        pthread_getcpuclockid(pthread_self(), &reloj);
        m_latido = Ahora();
        // Detached, as it runs until the process ends. It may use this object all that time, since
        // that is never deleted.
        std::thread([this, reloj, hilo = pthread_self()] { Vigila(reloj, hilo); }).detach();
        QTimer::singleShot(ms, this, [this] { Turno(); });
    }

    /// Seconds. A busy machine gives a program less of them than the clock says.
    static double Ahora(clockid_t reloj = CLOCK_MONOTONIC)
    {
        timespec t{};
        clock_gettime(reloj, &t);
        return double(t.tv_sec) + double(t.tv_nsec) / 1e9;
    }
    /// Ends a program that does not answer any more, so that it says where it is. With the sanitizers it takes three
    /// times as long as people wait.
    void Vigila(clockid_t suyo, pthread_t hilo)
    {
        // The 30 are seconds of processor time of the main thread, the 200 seconds by the wall
        // clock. An endless loop runs into the first; a thread that sleeps on a lock uses no
        // processor time and is found by the second.
        constexpr double paciencia = 30, nunca = 200;
        double latido = 0, gastado = 0;
        for (;;) {
            std::this_thread::sleep_for(std::chrono::milliseconds(500));
            // Any new sign of life starts both counts again.
            if (m_latido != latido) {
                latido = m_latido;
                gastado = Ahora(suyo);
            } else if (Ahora(suyo) - gastado > paciencia || Ahora() - latido > nunca) {
                m_diario.write("it does not answer\n");
                m_diario.flush();
                // Sent to the thread that hangs and not just to the process, so that the stack
                // shown is the one of interest.
                pthread_kill(hilo, SIGABRT);
                return;
            }
        }
    }
    /// Qt says so when somebody uses what is no longer there, or never was.
    static void Escucha(QtMsgType tipo, const QMessageLogContext& lugar, const QString& mensaje)
    {
        static const QRegularExpression malo("delet|destroy|destruct|null|invalid|recursive|not active|Timers");
        // The diary and the list have no lock, so messages from other threads are only passed on.
        if (suyas && QThread::currentThread() == suyas->thread() && tipo != QtDebugMsg) {
            suyas->Anota("Qt: " + mensaje);
            // Every message that gets here is in the diary, but only these words make the run
            // fail, and the same message is kept once.
            if (mensaje.contains(malo) && !suyas->m_avisos.contains(mensaje))
                suyas->m_avisos.append(mensaje);
        }
        deQt(tipo, lugar, mensaje);
    }

    void Raton(const QPointer<QWindow>& ventana, const QPoint& lugar, Qt::MouseButton boton, QEvent::Type tipo,
               Qt::KeyboardModifiers con = {})
    {
        m_cola.enqueue([=] {
            if (!ventana || !ventana->isVisible())
                return;
            // Qt wants the buttons as they are after the event: a press already includes its
            // button, a release no longer does.
            if (tipo == QEvent::MouseButtonPress)
                m_botones |= boton;
            else if (tipo == QEvent::MouseButtonRelease)
                m_botones &= ~Qt::MouseButtons(boton);
            // A move has no button of its own; that it is a drag shows in the buttons held. Each
            // event is 10 ms later than the last.
            qt_handleMouseEvent(ventana, lugar, ventana->mapToGlobal(lugar), m_botones,
                                tipo == QEvent::MouseMove ? Qt::NoButton : boton, tipo, con, m_reloj += 10);
        });
    }

    /// One event at a time: what the last one has opened may keep its own waiting.
    void Turno()
    {
        // Set before anything is played. An event may open a dialog with a loop of its own and
        // return only when that closes; the turns that answer it come from this timer.
        QTimer::singleShot(ms, this, [this] { Turno(); });
        if (!m_enReposo || !HaEmpezado() || ZCEsperaServidor::EstaEsperando())
            return;
        // Before the event and not after it, so that the time of an event that never returns is
        // counted from here.
        m_latido = Ahora();
        // The entry leaves the queue before it runs; otherwise a turn inside a dialog that it
        // opens would play it again. Paso comes only with an empty queue, and so sees what the
        // last action has led to.
        if (!m_cola.isEmpty())
            m_cola.dequeue()();
        else if (m_paso < m_pasos)
            Paso();
        else
            Cierra();
    }

    static QString Nombre(const QWidget* widget)
    {
        const QString texto = widget->property("text").toString().left(40);
        return QStringLiteral("%1 %2 '%3' in %4 '%5'")
            .arg(widget->metaObject()->className(), widget->objectName(), texto,
                 widget->window()->metaObject()->className(), widget->window()->windowTitle());
    }
    // Without the mark of the shortcut: "E&xit" is compared as "Exit".
    bool SeToca(const QString& texto) const { return !QString(texto).remove('&').contains(m_costumbres.nunca); }
    static QWidgetList Ventanas()
    {
        QWidgetList visibles;
        // Tooltips are windows too, but there is nothing to do in them.
        for (QWidget* ventana : QApplication::topLevelWidgets())
            if (ventana->isVisible() && ventana->windowHandle() && !ventana->inherits("QTipLabel"))
                visibles.append(ventana);
        return visibles;
    }
    /// The main window is there. It may have lost the keyboard to a wait for the server.
    bool HaEmpezado() const
    {
        // After the first step this is true without looking. Before it, an open modal dialog
        // counts as not started, so the hands leave questions at the start alone.
        const QWidgetList ventanas = m_paso || QApplication::activeModalWidget() ? QWidgetList() : Ventanas();
        return m_paso || std::any_of(ventanas.begin(), ventanas.end(),
                                     [](QWidget* ventana) { return qobject_cast<QMainWindow*>(ventana); });
    }
    /// Whoever closes a window gives the keyboard to the next one.
    bool DaTeclado(QWidget* modal, const QWidgetList& ventanas)
    {
        // With a modal dialog only that one will do, because the others take no input. True means
        // that a window was asked to come forward and the step is used up; the next one sees
        // whether it did.
        if (ventanas.isEmpty() || (modal ? modal->isActiveWindow() : QApplication::activeWindow() != nullptr))
            return false;
        (modal ? modal : Uno(ventanas))->activateWindow();
        return true;
    }
    void Paso()
    {
        ++m_paso;
        QWidget* popup = QApplication::activePopupWidget();
        QWidget* modal = QApplication::activeModalWidget();
        // Another dialog, or none any more: the count for EnDialogo starts again, and the labels
        // go into the diary to show what was asked.
        if (modal != m_modal) {
            m_modal = modal;
            m_enModal = 0;
            if (modal) {
                QString dice;
                for (const QLabel* texto : Utiles<QLabel>(modal))
                    dice += " | " + texto->text().left(200);
                Anota("DIALOG " + Nombre(modal) + dice);
            }
        }
        // Before all else, since an open popup takes the mouse and the keyboard from the other
        // windows.
        if (popup)
            return EnPopup(popup);
        const QWidgetList ventanas = Ventanas();
        if (ventanas.isEmpty() || DaTeclado(modal, ventanas))
            return;
        if (Azar(m_costumbres.cada) == 0)
            return m_costumbres.aVeces(*this, QApplication::activeWindow());
        if (modal)
            return EnDialogo(modal);
        // Eleven times in twelve the window in front, otherwise any one, which may be the same.
        QWidget* ventana = Azar(12) ? QApplication::activeWindow() : Uno(ventanas);
        // The main window is spared here, because the program is to last until Cierra.
        if (Azar(60) == 0 && !qobject_cast<QMainWindow*>(ventana)) {
            Anota("close " + Nombre(ventana));
            ventana->close();
        } else if (Azar(60) == 0) {
            Anota("resize " + Nombre(ventana));
            // Widths from 500 to 1599 and heights from 350 to 1049.
            ventana->resize(500 + Azar(1100), 350 + Azar(700));
        } else {
            EnVentana(ventana);
        }
    }

    void EnPopup(QWidget* popup)
    {
        auto* menu = qobject_cast<QMenu*>(popup);
        // Stays empty for a popup that is no menu, such as the list of a combo box; that one is
        // treated like a window.
        QList<QAction*> ordenes;
        for (QAction* orden : menu ? menu->actions() : QList<QAction*>())
            if (orden->isVisible() && orden->isEnabled() && !orden->isSeparator() && SeToca(orden->text()))
                ordenes.append(orden);
        // A menu in which nothing may be chosen is always left, or the hands would be stuck in it.
        if (Azar(10) == 0 || (menu && ordenes.isEmpty())) {
            Anota("leaves " + Nombre(popup));
            Tecla(Qt::Key_Escape);
        } else if (menu) {
            QAction* orden = Uno(ordenes);
            Anota("menu " + orden->text());
            Clic(menu, menu->actionGeometry(orden).center());
        } else {
            EnVentana(popup);
        }
    }

    void EnDialogo(QWidget* dialogo)
    {
        // Steps in the same dialog. The longer it stays open, the harder the hands try to get out.
        ++m_enModal;
        if (auto* ficheros = qobject_cast<QFileDialog*>(dialogo)) {
            Anota("file " + Nombre(dialogo));
            // Two times in three a name is given when saving; otherwise, and always when opening,
            // the dialog is left with Esc.
            if (ficheros->acceptMode() == QFileDialog::AcceptSave && Azar(3)) {
                // Pon has set HOME, so the files land in the directory of the test.
                ficheros->setDirectory(QDir::homePath());
                Tecla(Qt::Key_A, Qt::ControlModifier);
                // Only fifty names, f0 to f49, so that files that already exist are met again.
                Teclea(QStringLiteral("f%1").arg(Azar(50)));
                Tecla(Qt::Key_Return, {}, "\r");
            } else {
                Tecla(Qt::Key_Escape);
            }
        } else if (m_enModal > 100) {
            Anota("close " + Nombre(dialogo));
            // Back to 50 and not to 0: if the dialog refuses, the next attempt comes 51 steps
            // later, and Esc stays frequent until then.
            m_enModal = 50;
            dialogo->close();
        } else if (Azar(m_enModal > 50 ? 3 : 25) == 0) {
            // One time in 25 during the first fifty steps, then one in three.
            Anota("Esc in " + Nombre(dialogo));
            Tecla(Qt::Key_Escape);
        } else if (Azar(5) == 0) {
            Pulsa(Utiles<QPushButton>(dialogo));
        } else {
            EnVentana(dialogo);
        }
    }

    void EnVentana(QWidget* ventana)
    {
        // One number decides: below 16 a key, below 22 a drag, below 40 a button, below 48 the
        // menu bar of a main window, below 65 typing, below 90 a view, and else a click anywhere.
        // What the window does not have falls through: without fields, a 50 goes to a view, and
        // without views to a click.
        const int que = Azar(100);
        if (que < 16)
            return UnaTecla();
        if (que < 22)
            return Arrastra(ventana);
        if (que < 40)
            return Pulsa(Utiles<QAbstractButton>(ventana));
        if (que < 48 && qobject_cast<QMainWindow*>(ventana)) {
            auto* barra = static_cast<QMainWindow*>(ventana)->menuBar();
            QList<QAction*> menus;
            // Only entries that open a menu. The click opens it as a popup, and a following step
            // chooses in EnPopup.
            for (QAction* menu : barra->actions())
                if (menu->isVisible() && menu->isEnabled() && menu->menu())
                    menus.append(menu);
            if (menus.isEmpty())
                return;
            QAction* menu = Uno(menus);
            Anota("menu bar " + menu->text());
            return Clic(barra, barra->actionGeometry(menu).center());
        }
        if (que < 65) {
            QWidgetList campos;
            for (QWidget* campo : Utiles<QWidget>(ventana))
                if (qobject_cast<QLineEdit*>(campo) || qobject_cast<QAbstractSpinBox*>(campo) ||
                    qobject_cast<QTextEdit*>(campo) || qobject_cast<QPlainTextEdit*>(campo))
                    campos.append(campo);
            if (!campos.isEmpty()) {
                QWidget* campo = Uno(campos);
                const QString texto = Uno(m_costumbres.textos);
                Anota("types '" + texto + "' in " + Nombre(campo));
                // The click gives the field the keyboard, which the keys queued behind it need.
                Clic(campo, campo->visibleRegion().boundingRect().center());
                // Two times in three the text replaces what is there, otherwise it goes in where
                // the click has put the cursor.
                if (Azar(3))
                    Tecla(Qt::Key_A, Qt::ControlModifier);
                Teclea(texto);
                // Of nine texts, on average four end with Tab, two with Return, and three are left
                // as they are.
                if (Azar(3))
                    Azar(3) ? Tecla(Qt::Key_Tab, {}, "\t") : Tecla(Qt::Key_Return, {}, "\r");
                return;
            }
        }
        const QList<QAbstractItemView*> vistas = Utiles<QAbstractItemView>(ventana);
        if (que < 90 && !vistas.isEmpty())
            return EnVista(Uno(vistas));
        const QWidgetList todos = Utiles<QWidget>(ventana);
        if (todos.isEmpty())
            return;
        QWidget* widget = Uno(todos);
        const QRect visible = widget->visibleRegion().boundingRect();
        // Inside the part that is seen: with a width of 100 the offset is from 0 to 99.
        const QPoint donde = visible.topLeft() + QPoint(Azar(visible.width()), Azar(visible.height()));
        // Here a button is hit by chance, so it has to pass the same test as in Pulsa.
        if (const auto* boton = qobject_cast<QAbstractButton*>(widget))
            if (!SeToca(boton->text() + boton->toolTip()))
                return;
        Anota(QStringLiteral("click %1,%2 ").arg(donde.x()).arg(donde.y()) + Nombre(widget));
        Clic(widget, donde, Azar(8) ? Qt::LeftButton : Qt::RightButton, Azar(6) == 0);
    }

    void EnVista(QAbstractItemView* vista)
    {
        // Rows are found in the coordinates of the viewport, which also receives the clicks.
        QWidget* dentro = vista->viewport();
        QPoint donde(Azar(dentro->width()), Azar(dentro->height()));
        // Rather on something than below the last row.
        for (int i = 0; i < 8 && !vista->indexAt(donde).isValid(); ++i)
            donde = {Azar(dentro->width()), Azar(dentro->height())};
        // May still be no cell after all the tries, as in an empty view. Its text is then empty,
        // and the click goes to the bare area.
        const QModelIndex celda = vista->indexAt(donde);
        // 0 and 1 are the right button, 2 is with Ctrl, 3 with Shift, 4 to 6 click and type, 7 to
        // 12 only click, and 13 to 19 click twice.
        const int como = Azar(20);
        Anota(QStringLiteral("row '%1' %2 ").arg(celda.data().toString().left(40)).arg(como) + Nombre(vista));
        const Qt::KeyboardModifiers con = como == 2   ? Qt::ControlModifier
                                          : como == 3 ? Qt::ShiftModifier
                                                      : Qt::NoModifier;
        Clic(dentro, donde, como < 2 ? Qt::RightButton : Qt::LeftButton, como > 12, con);
        if (como > 3 && como < 7) {
            Teclea(Uno(m_costumbres.textos));
            Azar(2) ? Tecla(Qt::Key_Tab, {}, "\t") : Tecla(Qt::Key_Return, {}, "\r");
        }
    }

    void UnaTecla()
    {
        // All entries are equally likely, so one that stands twice comes twice as often: Tab two
        // times in forty, F2 once.
        static const QList<int> teclas{Qt::Key_Tab,
                                       Qt::Key_Tab,
                                       Qt::SHIFT + Qt::Key_Tab,
                                       Qt::Key_Return,
                                       Qt::Key_Return,
                                       Qt::Key_Escape,
                                       Qt::Key_Space,
                                       Qt::Key_Up,
                                       Qt::Key_Down,
                                       Qt::Key_Down,
                                       Qt::Key_Left,
                                       Qt::Key_Right,
                                       Qt::Key_Home,
                                       Qt::Key_End,
                                       Qt::Key_PageDown,
                                       Qt::Key_PageUp,
                                       Qt::Key_Insert,
                                       Qt::Key_Delete,
                                       Qt::Key_Backspace,
                                       Qt::Key_F2,
                                       Qt::Key_F3,
                                       Qt::Key_F4,
                                       Qt::Key_F5,
                                       Qt::Key_F7,
                                       Qt::Key_F9,
                                       Qt::CTRL + Qt::Key_Z,
                                       Qt::CTRL + Qt::Key_Z,
                                       Qt::CTRL + Qt::Key_Y,
                                       Qt::CTRL + Qt::Key_A,
                                       Qt::CTRL + Qt::Key_C,
                                       Qt::CTRL + Qt::Key_V,
                                       Qt::CTRL + Qt::Key_V,
                                       Qt::CTRL + Qt::Key_X,
                                       Qt::CTRL + Qt::Key_S,
                                       Qt::CTRL + Qt::Key_N,
                                       Qt::CTRL + Qt::Key_F,
                                       Qt::CTRL + Qt::Key_F4,
                                       Qt::CTRL + Qt::Key_Tab,
                                       Qt::CTRL + Qt::Key_Delete,
                                       Qt::CTRL + Qt::Key_Return};
        // Key and modifiers share one number, with the modifiers in the high bits: Ctrl+Z is taken
        // apart into Z and Ctrl.
        const int tecla = Uno(teclas), sola = tecla & ~int(Qt::KeyboardModifierMask);
        Anota("key " + QKeySequence(tecla).toString());
        // Keys that write something bring their text along, as from a real keyboard; the others
        // bring none.
        Tecla(sola, Qt::KeyboardModifiers(tecla & int(Qt::KeyboardModifierMask)),
              sola == Qt::Key_Return  ? "\r"
              : sola == Qt::Key_Tab   ? "\t"
              : sola == Qt::Key_Space ? " "
                                      : "");
    }

    /// Sometimes another window comes to the front meanwhile.
    void Arrastra(QWidget* ventana)
    {
        const QWidgetList todos = Utiles<QWidget>(ventana);
        if (todos.isEmpty())
            return;
        QWidget* widget = Uno(todos);
        const QPoint desde = widget->mapTo(ventana, widget->visibleRegion().boundingRect().center());
        // Half the time to anywhere in the window, otherwise at most 100 pixels away in each
        // direction.
        const QPoint hasta = Azar(2) ? QPoint(Azar(ventana->width()), Azar(ventana->height()))
                                     : desde + QPoint(Azar(200) - 100, Azar(200) - 100);
        const bool otra = Azar(4) == 0;
        Anota(QStringLiteral("drag%1 to %2,%3 ").arg(otra ? " and deactivate" : "").arg(hasta.x()).arg(hasta.y()) +
              Nombre(widget));
        const QPointer<QWindow> suya = ventana->windowHandle();
        m_reloj += 1000;
        Raton(suya, desde, Qt::LeftButton, QEvent::MouseButtonPress);
        for (int i = 1; i <= 6; ++i) {
            // Six equal parts, since a drag is only noticed after some way: over 60 pixels, a move
            // every 10.
            Raton(suya, desde + (hasta - desde) * i / 6, Qt::LeftButton, QEvent::MouseMove);
            if (i == 4 && otra)
                m_cola.enqueue([this, ventana = QPointer<QWidget>(ventana)] {
                    m_otra->show();
                    m_otra->activateWindow();
                    // Queued only when the other window is shown, and so behind the moves and the
                    // release that already wait. The rest of the drag happens while that window is
                    // in front.
                    m_cola.enqueue([this, ventana] {
                        m_otra->hide();
                        if (ventana)
                            ventana->activateWindow();
                    });
                });
        }
        Raton(suya, hasta, Qt::LeftButton, QEvent::MouseButtonRelease);
    }

    /// Answers what is still open, and closes the main window.
    void Cierra()
    {
        ++m_paso;
        // Paso has left the count at m_pasos, so this is true in the first call only.
        if (m_paso == m_pasos + 1)
            Anota("the end");
        if (m_paso > m_pasos + 400) {
            // Views with something that is no value want that corrected first, which these hands do not learn.
            Anota("leaves it open");
            // Leaves without destructors, as the window refuses to close. That is no failure by
            // itself: the code is 0, or 3 if there was a warning.
            _exit(Acaba(0));
        }
        // An open popup has the keyboard already; bringing a window forward would interfere with
        // it.
        if (!QApplication::activePopupWidget() && DaTeclado(QApplication::activeModalWidget(), Ventanas()))
            return;
        if (!QApplication::activeModalWidget() && Azar(5) == 0) {
            // What is typed and no value keeps its view open, and the keyboard. In a question Esc would leave all open.
            Tecla(Qt::Key_A, Qt::ControlModifier);
            Tecla(Qt::Key_Delete);
            Tecla(Qt::Key_Escape);
            return;
        }
        if (QWidget* popup = QApplication::activePopupWidget()) {
            popup->close();
        } else if (QWidget* modal = QApplication::activeModalWidget()) {
            // What could not be stored would keep the window open for ever.
            static const QRegularExpression descarta("^(No|Descartar|Salir sin guardar|Discard)");
            QList<QPushButton*> botones = Utiles<QPushButton>(modal), queDescartan;
            for (QPushButton* boton : qAsConst(botones))
                if (boton->text().remove('&').contains(descarta))
                    queDescartan.append(boton);
            // For the first fifty steps any answer will do, so that saving is tried too. After
            // that only answers that discard are pressed, if there are any.
            if (m_paso > m_pasos + 50 && !queDescartan.isEmpty())
                botones = queDescartan;
            // Without a button to discard, one time in three the dialog is closed instead, which
            // also helps when Pulsa may press none of those it has.
            if (botones.isEmpty() || (queDescartan.isEmpty() && Azar(3) == 0)) {
                Anota("close " + Nombre(modal));
                modal->close();
            } else {
                Pulsa(botones);
            }
        } else {
            for (QWidget* ventana : Ventanas())
                if (auto* principal = qobject_cast<QMainWindow*>(ventana)) {
                    Anota("close " + Nombre(principal));
                    // May ask something and return only after the answer, which then comes from
                    // turns inside that dialog's loop.
                    principal->close();
                    break;
                }
        }
    }

    // Between two turns, and so the shortest time between two events.
    static constexpr int ms = 2;
    // How the static functions Escucha and Acaba reach the object; null until the event loop has
    // created it.
    static inline Manos* suyas = nullptr;
    static inline QtMessageHandler deQt = nullptr;

    const Costumbres m_costumbres;
    // Every choice draws from here, so a seed gives the same numbers again. One draw more or less
    // anywhere changes all that follows it.
    QRandomGenerator m_azar;
    const int m_pasos;
    int m_paso = 0;
    QFile m_diario;
    QQueue<std::function<void()>> m_cola;
    bool m_enReposo = false;
    // Atomic because Vigila reads it from its own thread.
    std::atomic<double> m_latido{0};
    int m_reloj = 1000; ///< of the events, in milliseconds
    Qt::MouseButtons m_botones;
    // Only to notice a change; becomes null by itself when the dialog is deleted.
    QPointer<QWidget> m_modal;
    int m_enModal = 0; ///< steps in it
    QStringList m_avisos;
    QPointer<QWidget> m_otra = new QWidget; ///< some other program's window
};
