/*
 * Checks the order in which typing, clicks and touches reach a program that is busy, opening
 * dialogs or waiting. One executable plays several parts, chosen in main by its first argument:
 * the tests start it again as "mesa" or "fichero", a window run by AplicacionEnOrden on a test
 * display. That window prints "ya" when it is active, then one line for whatever reaches it, and
 * "fin" for the F12 that the test sends last. The test compares the lines between the two with
 * those in its table. The input is aimed at fixed coordinates, so the geometry of the widgets and
 * the numbers in the tables have to change together.
 */
#include "core/process/ProgramaProceso.h"
#include "core/values/Espera.h"
#include "core/values/SinPedir.h"
#include "devgui/shell/AplicacionEnOrden.h"
#include "devgui/shell/ZCDlgServerConnect.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "tests/devgui/EscritorioTactil.h"

#include <QCloseEvent>
#include <QComboBox>
#include <QGraphicsProxyWidget>
#include <QGraphicsScene>
#include <QLineEdit>
#include <QListWidget>
#include <QMainWindow>
#include <QMenu>
#include <QMenuBar>
#include <QMessageBox>
#include <QPlainTextEdit>
#include <QProgressDialog>
#include <QPushButton>
#include <QShortcut>
#include <QStackedWidget>
#include <QTableWidget>
#include <QTimer>
#include <QtTest>

#include <cstdio>

/// What people do while a program is at work arrives in its turn, where it was meant, or not at all. The program is
/// this one, in a process of its own on a display; it tells what reaches it.
class tst_en_orden : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void llega_data();
    void llega();
    void unaVez_data();
    void unaVez();
    void conElDedo();

private:
    // Started once in initTestCase and shared by the rows of llega and unaVez, while conElDedo has
    // a display of its own.
    Escritorio m_escritorio;
};

namespace {

// Standard output is a pipe here and would be buffered in blocks. Without the flush the test would
// wait for lines that are still in this process.
void Di(const QString& que)
{
    std::puts(que.toUtf8().constData());
    std::fflush(stdout);
}

/// A screen reader hears of each key first, and gives it back when it has time.
class Lector : public QObject
{
public:
    Lector() : QObject(qApp) { qApp->installEventFilter(this); }

protected:
    // Takes the key presses that come from the system to a window and posts a copy of each later.
    // The copy is not spontaneous, so it passes the first test here and is not held a second time.
    bool eventFilter(QObject* ventana, QEvent* suceso) override
    {
        if (!suceso->spontaneous() || !ventana->isWindowType() || suceso->type() != QEvent::KeyPress)
            return false;
        const auto* tecla = static_cast<QKeyEvent*>(suceso);
        auto* otra = new QKeyEvent(tecla->type(), tecla->key(), tecla->modifiers(), tecla->text());
        QTimer::singleShot(m_ms, ventana, [=] { QCoreApplication::postEvent(ventana, otra); });
        // Delays alternate between 200 and 0 ms. With "a" and "b" typed 30 ms apart, "a" is given
        // back after 200 ms and "b" at once, so they would change places if nothing kept their
        // order.
        m_ms = 200 - m_ms;
        return true;
    }

private:
    int m_ms = 200;
};

/// Two fields, and buttons that take their time: what they open comes after them.
class Mesa : public QWidget
{
public:
    static constexpr int msTrabajo = 400;

    // The tables click by these positions. The buttons stand at x 200, 40 apart from y 10, which
    // Boton(fila) hits at (275, 25 + 40 * fila). The fields are hit at (50, 25) and (50, 65), and
    // the buttons that are moved to x 10 at y 145, 185, 225, 265 and 345.
    Mesa()
    {
        resize(400, 400);
        auto* vista = new QWidget(this);
        vista->setGeometry(0, 0, 190, 85);
        // Shares Alt+V with the menu "&Ventana" below. It lies in the same view as the fields,
        // which is why it has to win while one of them has the focus.
        auto* vale = new QPushButton("&Vale", vista);
        vale->setGeometry(165, 10, 25, 30);
        connect(vale, &QPushButton::clicked, this, [] { Di("vale"); });
        auto* barra = new QMenuBar(this);
        barra->setGeometry(0, 370, 400, 30);
        barra->addMenu("&Ventana")->addAction("&X");
        barra->addMenu("&Ficha")->addAction("&Borrar", this, [this] { Pregunta(); });
        // textEdited tells of changes made by the user and not of clear() or setText(), so a line
        // such as "uno=ab" always stands for input that has arrived.
        for (auto [campo, nombre, y] : {std::tuple(&m_uno, "uno", 10), std::tuple(&m_dos, "dos", 50)}) {
            campo->setParent(vista);
            campo->setGeometry(10, y, 150, 30);
            connect(campo, &QLineEdit::textEdited, this,
                    [nombre = QString(nombre)](const QString& texto) { Di(nombre + '=' + texto); });
        }
        connect(&m_uno, &QLineEdit::editingFinished, this, [this] {
            const QString texto = m_uno.text();
            if (texto != "m" && texto != "g")
                return;
            // Cleared before anything is opened: the field loses the focus to the message and may
            // say again that it is finished. It then has no "m" or "g" left and returns above.
            m_uno.clear();
            if (texto == "g")
                return EsperaAlServidor(9000);
            QMessageBox::information(this, {}, "No hay tal cosa");
            Di("leído");
        });
        connect(new QShortcut(Qt::Key_F12, this), &QShortcut::activated, this, [] { Di("fin"); });
        connect(new QShortcut(Qt::Key_F8, this), &QShortcut::activated, this, [] { EsperaAlServidor(1500); });
        connect(new QShortcut(Qt::Key_F7, this), &QShortcut::activated, this, [] { new Lector; });
        // The desktop has dialogs of its own, such as for files. Qt counts no loop for them. A scene has panels.
        for (const int tecla : {Qt::Key_F11, Qt::Key_F9})
            connect(new QShortcut(tecla, this), &QShortcut::activated, this, [tecla] {
                // Declared before the dialog, so that the dialog is destroyed first. A scene owns
                // what is embedded in it, and would otherwise delete an object that lives on the
                // stack.
                QGraphicsScene escena;
                QDialog dialogo;
                // F9 embeds the dialog in the scene, F11 keeps it off the screen as happens when
                // the desktop shows its own in its place. A value noted as unread while it is open
                // must leave the reading complete for F11 and incomplete for F9.
                if (tecla == Qt::Key_F9)
                    escena.addWidget(&dialogo);
                else
                    dialogo.setAttribute(Qt::WA_DontShowOnScreen);
                const Lectura lectura;
                dialogo.show();
                Lectura::AnotaSinLeer(1);
                dialogo.hide();
                Di(lectura.Completa() ? "completa" : "incompleta");
            });
        m_combo.setParent(this);
        m_combo.setGeometry(10, 90, 150, 30);
        m_combo.addItems({"rojo", "verde", "azul"});
        connect(&m_combo, QOverload<int>::of(&QComboBox::activated), this, [this] { Di(m_combo.currentText()); });
        // Reaching "azul" keeps the program busy for 400 ms, so the Return and the click that
        // follow are made while the list is still open.
        connect(&m_combo, QOverload<int>::of(&QComboBox::highlighted), this, [](int cual) {
            if (cual == 2)
                QThread::msleep(msTrabajo);
        });
        auto* menu = new QMenu(this);
        menu->addAction("&Abrir", this, [this] {
            QThread::msleep(msTrabajo);
            m_dos.setFocus();
        });
        Boton("&menú", 330, [] {})->setMenu(menu);
        // Measures how long the menu stays open. One row sends it forty Downs: if each of them had
        // to wait for the menu to close or for some delay to end, the 5 seconds would pass and
        // "tarde" would be told.
        connect(menu, &QMenu::aboutToShow, this, [this] { m_conMenu.start(); });
        connect(menu, &QMenu::aboutToHide, this, [this] {
            if (m_conMenu.elapsed() > 5000)
                Di("tarde");
        });
        m_uno.setFocus();
        // The focus moves one turn of the loop after the work has ended. Keys that were let
        // through as soon as the click had been handled would still go to the wrong place.
        Boton("lento", 10, [this] {
            QThread::msleep(msTrabajo);
            QTimer::singleShot(0, &m_dos, [this] { m_dos.setFocus(); });
        });
        // Puts "nuevo" where "viejo" was. A click made during the 400 ms was aimed at "viejo" and
        // must not press the other. The two pointers are read when this is clicked, so it does not
        // matter that they are set further down.
        Boton("cambia", 50, [this] {
            QThread::msleep(msTrabajo);
            m_viejo->hide();
            m_nuevo->show();
        });
        m_viejo = Boton("viejo", 90, [] { Di("viejo"); });
        m_nuevo = Boton("nuevo", 90, [] { Di("nuevo"); });
        m_nuevo->hide();
        Boton("&pregunta", 130, [this] {
            QThread::msleep(msTrabajo);
            Pregunta();
        });
        // Runs the event loop in the middle of its work and only then moves the focus to the
        // second field. A click on the first field that came in during the work would lose the
        // focus again, and the "a" after it would be told as "dos=a" and not as "uno=a".
        Boton("atiende", 170, [this] {
            Atiende();
            m_dos.setFocus();
        });
        Boton("progresa", 210, [this] {
            QProgressDialog progreso("...", "Cancelar", 0, 100, this);
            progreso.setWindowModality(Qt::WindowModal);
            // Without a minimum duration the progress window comes at once, in time for the Escape
            // that the test sends 200 ms after the click.
            progreso.setMinimumDuration(0);
            progreso.setValue(1);
            Atiende();
            Di(progreso.wasCanceled() ? "cancelado" : "acabado");
        });
        Boton("dialogo", 290, [this] {
            QThread::msleep(msTrabajo);
            PideTexto();
            m_dos.setFocus();
        });
        // A process that nobody has ordered asks for something.
        Boton("reloj", 330, [this] {
            m_uno.setFocus();
            // Typing "a b" sets the clock off, and the dialog opens a turn later, while the person
            // goes on with "c d e Return f". None of these may be told, neither by the field nor
            // by the dialog; the "x Return" after a pause gives "dicho x".
            connect(&m_uno, &QLineEdit::textEdited, this, [this](const QString& texto) {
                if (texto == "ab")
                    QTimer::singleShot(0, this, [this] {
                        // Both objects have to live until PideTexto returns, since the dialog runs
                        // its loop inside that call.
                        const SinPedir reloj;
                        const SinPedir::Pedido dialogo;
                        PideTexto();
                    });
            });
        })->move(10, 330);
        // Another thread has something to tell while the server is waited for.
        Boton("espera", 170, [this] {
            // The wait lasts 3 seconds. After half of it a message is queued, once, thanks to the
            // exchange, and it opens from within the wait as soon as queued calls are handled.
            // Closing it must not end the wait: "leído" has to come before "contesta".
            ZCEsperaServidor::Instala();
            QElapsedTimer reloj;
            bool preguntado = false;
            for (reloj.start(); reloj.elapsed() < 3000; QThread::msleep(msPasoEspera)) {
                if (reloj.elapsed() > 1500 && !std::exchange(preguntado, true))
                    QMetaObject::invokeMethod(
                        this,
                        [this] {
                            QMessageBox::information(this, {}, "Se ha ido");
                            Di("leído");
                        },
                        Qt::QueuedConnection);
                if (!SigueEsperando("el servidor", int(reloj.elapsed())))
                    break;
            }
            Di("contesta");
        })->move(10, 250);
        // A process that takes long, and shows its window between its instructions.
        Boton("proceso", 170, [] {
            ZCEsperaServidor::Instala();
            // Held for the whole of the loop. The loop gives the window a chance to work after
            // each pause of 1 ms and ends after 6 seconds with "hecho", or earlier with "dejado"
            // when SigueEsperandose() says no.
            const ProgramaProceso::Turno turno;
            ProgramaProceso& programa = ProgramaProceso::Este();
            QElapsedTimer reloj;
            bool sigue = true;
            for (reloj.start(); sigue && reloj.elapsed() < 6000; QThread::msleep(1)) {
                programa.AtiendeVentana();
                sigue = programa.SigueEsperandose();
            }
            Di(sigue ? "hecho" : "dejado");
        })->move(10, 210);
        // The session has ended while somebody is typing.
        Boton("sesión", 330, [this] {
            QThread::msleep(msTrabajo);
            // Tells the password it has been given instead of connecting, so the test sees exactly
            // what was typed into it.
            struct Entrada : ZCDlgServerConnect
            {
                Entrada(QWidget* padre) : ZCDlgServerConnect("", "zatp://aqui", "yo", padre) {}
                quint16 doConectar() override { return Di("contraseña " + m_szPassword), 0; }
            } entrada(this);
            entrada.findChildren<QLineEdit*>().last()->setFocus();
            // Set before exec(), so that the mark is there when the dialog appears. What was being
            // typed at that moment must not end up in the password.
            entrada.setProperty(propiedadIrrumpe, true);
            entrada.exec();
        })->move(10, 130);
        // One press opens what has a button in the same place.
        auto* encima = Boton("encima", 290, [] { Di("encima"); });
        auto* abre = Boton("abre", 290, [] {});
        for (QPushButton* boton : {encima, abre})
            boton->move(10, 170);
        encima->hide();
        // Opens on the press and not on the click, so "encima" already covers the place when the
        // second half of a double click arrives there. After 60 ms that half must do nothing, and
        // after 700 ms it is a click of its own.
        connect(abre, &QPushButton::pressed, encima, [encima] {
            QTimer::singleShot(0, encima, [encima] {
                encima->show();
                encima->raise();
            });
        });
        // Work that goes on turn by turn, and never rests.
        Boton("incansable", 250, [this] {
            // A timer of 0 ms goes off in each turn of the loop, so whoever waited for the loop to
            // become idle before giving out keys would wait for ever.
            auto* reloj = new QTimer(this);
            connect(reloj, &QTimer::timeout, this, [] {});
            reloj->start(0);
            m_dos.setFocus();
        });
    }

protected:
    // Gets the keys that the widget with the focus has left unused, such as Escape in a field or
    // Supr on a button, and opens the question with them.
    void keyPressEvent(QKeyEvent* tecla) override
    {
        if (tecla->key() == Qt::Key_Delete || tecla->key() == Qt::Key_Escape)
            Pregunta();
    }
    // Reached by presses on the bare part of the window. During the pause the mouse moves on and
    // is released at 60, then goes to 120; the release has to be told with the 60 it was made at.
    void mousePressEvent(QMouseEvent* suceso) override
    {
        QThread::msleep(msTrabajo);
        Di(QStringLiteral("pulsa %1").arg(suceso->x()));
    }
    void mouseReleaseEvent(QMouseEvent* suceso) override { Di(QStringLiteral("suelta %1").arg(suceso->x())); }
    // Tells what the second field holds at that moment, which shows whether earlier typing was let
    // in first. The close is refused, so that the test can go on typing afterwards.
    void closeEvent(QCloseEvent* suceso) override
    {
        Di("cierra con " + m_dos.text());
        suceso->ignore();
    }

private:
    template<class F>
    QPushButton* Boton(const QString& texto, int y, F haz)
    {
        auto* boton = new QPushButton(texto, this);
        boton->setGeometry(200, y, 150, 30);
        connect(boton, &QPushButton::clicked, this, haz);
        return boton;
    }
    // Yes is the default, so a stray Return gives "sí". That is why many rows answer with Alt+N at
    // the end: if any key has slipped through before, the line told is a different one.
    void Pregunta()
    {
        const bool si = QMessageBox::question(this, {}, "¿Guardar?", QMessageBox::Yes | QMessageBox::No,
                                              QMessageBox::Yes) == QMessageBox::Yes;
        Di(si ? "sí" : "no");
    }
    void PideTexto()
    {
        QDialog dialogo(this);
        QFrame pagina(&dialogo); // as a form does, it leaves nothing of the dialog in sight
        pagina.setAutoFillBackground(true);
        // The button begins at (190, 90) on the screen, and "viejo" covers x 200 to 350 and y 90
        // to 120 in the window. A click at (240, 105) therefore accepts the dialog, and a second
        // one would press "viejo" once the dialog has gone.
        dialogo.setGeometry(190, 40, 300, 200); // its button lies over another one
        pagina.resize(300, 200);
        QLineEdit campo(&pagina);
        QPushButton aceptar("Aceptar", &pagina);
        aceptar.move(0, 50);
        connect(&aceptar, &QPushButton::clicked, &dialogo, &QDialog::accept);
        dialogo.exec();
        Di("dicho " + campo.text());
    }
    // Ends when the time is up or when SigueEsperando says that the person has given up, whichever
    // comes first. A click that waited for this to finish is dropped in the second case, as the
    // row with "g" expects.
    static void EsperaAlServidor(int ms)
    {
        ZCEsperaServidor::Instala();
        QElapsedTimer reloj;
        reloj.start();
        while (reloj.elapsed() < ms && SigueEsperando("el servidor", int(reloj.elapsed())))
            QThread::msleep(msPasoEspera);
    }
    static void Atiende()
    {
        QElapsedTimer reloj;
        for (reloj.start(); reloj.elapsed() < 2 * msTrabajo; QThread::msleep(5))
            QCoreApplication::processEvents();
    }

    QElapsedTimer m_conMenu;
    // These have a parent and are members all the same. Members are destroyed before the QWidget
    // base deletes its children, and each takes itself off its parent's list by then.
    QLineEdit m_uno, m_dos;
    QComboBox m_combo;
    QPushButton *m_viejo, *m_nuevo;
};

/// A list, whose rows and new ones open as cards, and what else Return and Supr are for.
class Fichero : public QWidget
{
public:
    Fichero()
    {
        resize(400, 400);
        m_pila.setParent(this);
        m_pila.setGeometry(0, 0, 400, 200);
        m_pila.addWidget(&m_lista);
        m_lista.addItems({"a", "b", "c"});
        m_lista.setCurrentRow(0);
        m_lista.installEventFilter(this);
        const auto boton = [this](const QString& texto, int x, auto haz) {
            auto* nuevo = new QPushButton(texto, this);
            nuevo->setGeometry(x, 210, 90, 30);
            // Such a button is pressed by Return when it has the focus. That matters when a dialog
            // closes by Return and the focus comes back to the button that opened it.
            nuevo->setAutoDefault(true);
            connect(nuevo, &QPushButton::clicked, this, haz);
        };
        boton("cobra", 0, [this] { Di("cobra " + Pide()); });
        boton("nueva", 200, [this] { AbreFicha("nueva"); });
        // The result is shown in a list of its own with the focus on its row, so a Return typed 15
        // ms after the one that closed the dialog already activates it and tells "halla x".
        boton("busca", 100, [this] {
            const QString quien = Pide();
            auto* hallados = new QListWidget;
            hallados->addItem(quien);
            connect(hallados, &QListWidget::itemActivated, this, [=] { Di("halla " + quien); });
            m_pila.setCurrentIndex(m_pila.addWidget(hallados));
            hallados->setCurrentRow(0);
            hallados->setFocus();
        });
        m_texto.setParent(this);
        m_texto.setGeometry(0, 250, 190, 100);
        // Five lines are passed once while the text grows, so a held Return tells this a single
        // time however many lines it adds.
        connect(&m_texto, &QPlainTextEdit::blockCountChanged, this, [](int lineas) {
            if (lineas == 5)
                Di("varias líneas");
        });
        m_tareas.setParent(this);
        m_tareas.setGeometry(0, 350, 190, 50);
        // Rows of 24 from y 350 put "pedido" around y 362 and "cobro" around y 386, which is where
        // the test clicks.
        m_tareas.setGridSize({180, 24});
        m_tareas.addItems({"pedido", "cobro"});
        connect(&m_tareas, &QListWidget::itemClicked, this, [this](QListWidgetItem* cual) { AbreFicha(cual->text()); });
        m_tabla.setParent(this);
        m_tabla.setGeometry(200, 250, 190, 140);
        m_tabla.setRowCount(9);
        m_tabla.setColumnCount(1);
        connect(m_tabla.itemDelegate(), &QAbstractItemDelegate::closeEditor, this, [this] {
            const int fila = m_tabla.currentRow() + 1;
            // The editor is still closing when the signal comes, so the next cell is opened a turn
            // later. A held Return thus walks down the column, and leaving the row with index 3
            // tells "varias celdas".
            QTimer::singleShot(0, this, [=] {
                m_tabla.setCurrentCell(fila, 0);
                m_tabla.editItem(m_tabla.currentItem());
            });
            if (fila == 4)
                Di("varias celdas");
        });
        // The cells of a new table have no item, and the walk above needs one to edit.
        for (int i = 0; i < m_tabla.rowCount(); ++i)
            m_tabla.setItem(i, 0, new QTableWidgetItem);
        connect(new QShortcut(Qt::Key_F12, this), &QShortcut::activated, this, [] { Di("fin"); });
        connect(new QShortcut(Qt::Key_F8, this), &QShortcut::activated, this, [this] { AbreFicha("otra"); });
        auto* imprime = new QShortcut(Qt::Key_F5, this);
        // The command takes 800 ms and the key is held for 1100, so repeats come in while it is at
        // work. They must not give the command again once it is free.
        imprime->setAutoRepeat(false);
        connect(imprime, &QShortcut::activated, this, [] {
            QThread::msleep(800);
            Di("imprime");
        });
        connect(new QShortcut(Qt::Key_F7, this), &QShortcut::activated, this, [this] {
            QMenu menu(this);
            menu.addAction("ordena");
            menu.exec(mapToGlobal({}));
        });
        // Sends four Returns, half a second apart, as events made by a program. The braces set
        // every field to zero, the time included. All four have to count: open "a", accept it,
        // open it again and accept it, which gives "a=a" twice.
        connect(new QShortcut(Qt::Key_F6, this), &QShortcut::activated, this, [this] {
            for (int i = 1; i <= 4; ++i)
                QTimer::singleShot(500 * i, this, [this] {
                    xcb_key_press_event_t retorno{};
                    retorno.response_type = XCB_KEY_PRESS;
                    retorno.detail = 36;
                    m_x.Envia(m_x.Lee(&retorno), quint32(winId()));
                });
        });
        m_lista.setFocus();
    }

protected:
    // Opens a card for three keys and keeps them from the list. Insert begins an empty card, while
    // Return and Supr take the text of the current row, which has to exist; the constructor
    // selects the first one.
    bool eventFilter(QObject*, QEvent* suceso) override
    {
        const int tecla = suceso->type() == QEvent::KeyPress ? static_cast<QKeyEvent*>(suceso)->key() : 0;
        const bool abre = tecla == Qt::Key_Return || tecla == Qt::Key_Delete || tecla == Qt::Key_Insert;
        if (abre)
            AbreFicha(tecla == Qt::Key_Insert ? QString() : m_lista.currentItem()->text());
        return abre;
    }

private:
    // Puts a card on top of the pile with its text selected, so typing replaces it: "Return x
    // Return" gives "a=x" and "Return Return" gives "a=a". Alt+R emits the field's own
    // returnPressed, so both ways of accepting end in the same handler.
    void AbreFicha(const QString& quien)
    {
        auto* ficha = new QMainWindow;
        auto* nombre = new QLineEdit(quien);
        ficha->setCentralWidget(nombre);
        m_pila.setCurrentIndex(m_pila.addWidget(ficha));
        nombre->selectAll();
        nombre->setFocus();
        connect(new QShortcut(Qt::ALT + Qt::Key_R, ficha), &QShortcut::activated, nombre, &QLineEdit::returnPressed);
        connect(nombre, &QLineEdit::returnPressed, this, [=] {
            Di(quien + '=' + nombre->text());
            m_pila.removeWidget(ficha);
            // Deleted later, because this runs inside a signal of the field that belongs to the
            // card.
            ficha->deleteLater();
            // To what lies behind.
            m_pila.setCurrentIndex(m_pila.count() - 1);
            auto* otro = m_pila.currentWidget()->findChild<QLineEdit*>();
            otro ? otro->setFocus() : m_lista.setFocus();
        });
    }
    // Its button has the same letter as the shortcut of a card. Alt+R twice, 15 ms apart,
    // therefore accepts first the dialog and then the card behind it, and both have to count since
    // they are different things.
    QString Pide()
    {
        QDialog dialogo(this);
        QLineEdit campo(&dialogo);
        QPushButton aceptar("Acepta&r", &dialogo);
        aceptar.move(0, 50);
        connect(&aceptar, &QPushButton::clicked, &dialogo, &QDialog::accept);
        dialogo.exec();
        return campo.text();
    }

    // Declared before the list, which becomes its child: the list is destroyed first and leaves
    // the pile, which then does not try to delete it.
    QStackedWidget m_pila;
    QListWidget m_lista, m_tareas;
    QPlainTextEdit m_texto;
    QTableWidget m_tabla;
    const SucesosX m_x;
};

QStringList Clic(int x, int y) { return {"mousemove", QString::number(x), QString::number(y), "click", "1"}; }
QStringList Boton(int fila) { return Clic(275, 25 + 40 * fila); }
// The blanks separate keys, so a blank to be typed is written "space". The delay is between one
// key and the next; the default of 5 ms is faster than people type.
QStringList Teclas(const QString& teclas, int ms = 5)
{
    return QStringList{"key", "--delay", QString::number(ms)} + teclas.split(' ');
}
// The command takes seconds. Dividing by 1000. and not by 1000 keeps the fraction: 180 becomes
// "0.18", where whole numbers would give 0.
QStringList Pausa(int ms) { return {"sleep", QString::number(ms / 1000.)}; }
// Long enough for the key to begin repeating by itself.
QStringList Sostiene(const QString& tecla)
{
    return QStringList{"keydown", tecla} + Pausa(1100) + QStringList{"keyup", tecla};
}

} // namespace

void tst_en_orden::initTestCase()
{
    if (!m_escritorio.Empieza())
        QSKIP("There is no Xvfb or no xdotool here.");
    // The rows type ñ, dead accents and the euro sign, which need a keyboard that has them.
    QVERIFY(m_escritorio.Ejecuta("setxkbmap", {"es"}));
}

void tst_en_orden::llega_data()
{
    QTest::addColumn<QStringList>("hace");
    QTest::addColumn<QStringList>("llega");
    const auto fila = [](const char* que, const QStringList& hace, const QStringList& llega) {
        QTest::newRow(que) << hace << llega;
    };
    fila("keys reach the field that a click leads to", Boton(0) + Teclas("a b c"), {"dos=a", "dos=ab", "dos=abc"});
    fila("and so they do when it begins by a key", Clic(50, 25) + Teclas("x Tab Tab Tab Tab space a b"),
         {"uno=x", "dos=a", "dos=ab"});
    // With a letter before it the blank belongs to a text, so it does not press the button that
    // the four Tabs have reached, as it does in the row above.
    fila("a text that goes on there presses nothing by its blanks",
         Clic(50, 25) + Teclas("x Tab Tab Tab Tab a space b", 60), {"uno=x"});
    fila("accents wait with their letters", Boton(0) + Teclas("dead_acute a ntilde dead_diaeresis u x"),
         {"dos=á", "dos=áñ", "dos=áñü", "dos=áñüx"});
    fila("a click waits behind them", Boton(0) + Teclas("a") + Clic(50, 25) + Teclas("b"), {"dos=a", "uno=b"});
    fila("a click on a button that has gone presses no other one", Boton(1) + Boton(2), {});
    fila("one that is still there is pressed", Boton(0) + Boton(2), {"viejo"});
    fila("one that is pressed is so, also when the field that is left has something to say",
         Clic(50, 25) + Teclas("m") + Boton(2) + Pausa(1500) + Teclas("Return") + Boton(2),
         {"uno=m", "leído", "viejo", "viejo"});
    fila("but not when somebody gives up waiting until that is stored",
         Clic(50, 25) + Teclas("g") + Boton(2) + Pausa(2500) + Teclas("Escape") + Pausa(900), {"uno=g"});
    fila("a button is released where the mouse is",
         QStringList{"mousemove", "20", "300", "mousedown", "1", "mousemove", "60", "300", "mouseup", "1"} +
             Teclas("a") + QStringList{"mousemove", "120", "300"},
         {"pulsa 20", "suelta 60", "uno=a"});
    fila("a dialog gets what is typed while it opens, and the next window the rest", Boton(7) + Teclas("a b Return c"),
         {"dicho ab", "dos=c"});
    fila("nothing is lost while a dialog closes",
         Boton(7) + QStringList{"mousemove", "1000", "800"} + Pausa(900) + Teclas("a Return b c d e f"),
         {"dicho a", "dos=b", "dos=bc", "dos=bcd", "dos=bcde", "dos=bcdef"});
    // Builds what the field tells letter by letter: "uno=a", "uno=ab" and so on up to the whole
    // alphabet.
    QStringList letras, escrito{"uno=a"};
    for (char letra = 'a'; letra <= 'z'; ++letra)
        letras << QString(letra);
    for (int i = 1; i < letras.size(); ++i)
        escrito << escrito.last() + letras.at(i);
    // The wait lasts 1500 ms and the typing begins after 1100. Twenty-six letters 30 ms apart take
    // about 780 ms, so some fall into the wait, some into its end and some behind it.
    fila("nor while the wait for the server does", Teclas("F8") + Pausa(1100) + Teclas(letras.join(' '), 30), escrito);
    fila("a screen reader that is busy changes no order", Teclas("F7 a b c d", 30), escrito.mid(0, 4));
    fila("a menu is opened by mouse, and gets its letter", Boton(8) + Teclas("a x y"), {"dos=x", "dos=xy"});
    fila("or by its letter, and no key waits until it closes",
         Clic(50, 25) + Teclas("alt+m" + QString(" Down").repeated(40) + " Escape x"), {"uno=x"});
    fila("a list drops down, and takes keys", Clic(80, 105) + Teclas("Down Return", 30) + Clic(50, 25) + Teclas("x"),
         {"verde", "uno=x"});
    fila("a click made beside it comes when it has closed",
         Clic(80, 105) + Teclas("Down Down Return", 30) + Clic(50, 65) + Teclas("x"), {"azul", "dos=x"});
    fila("of two buttons and menus with one letter, that of the view is pressed",
         Clic(50, 25) + Teclas("alt+v alt+v x"), {"vale", "vale", "uno=x"});
    fila("the second half of a double click presses nothing that the first has opened",
         Clic(50, 185) + Pausa(60) + QStringList{"click", "1"}, {});
    fila("nor what lay below a dialog that it has closed",
         Boton(7) + Pausa(1500) + Clic(240, 105) + Pausa(60) + QStringList{"click", "1"}, {"dicho"});
    fila("a click of its own does", Boton(7) + Pausa(1500) + Clic(240, 105) + Pausa(700) + QStringList{"click", "1"},
         {"dicho", "viejo"});
    fila("also what the first has opened", Clic(50, 185) + Pausa(700) + QStringList{"click", "1"}, {"encima"});
    // Ctrl+A marks the "a", so a letter written by Alt+C would replace it and be told. The euro
    // sign needs a modifier too on this keyboard, and has to be written all the same.
    fila("Alt and a letter that nothing has writes nothing", Clic(50, 25) + Teclas("a ctrl+a alt+c EuroSign x"),
         {"uno=a", "uno=€", "uno=€x"});
    // Drags from behind the text to before it, back over both letters, so the "x" replaces "ab" as
    // a whole.
    fila("text is marked by mouse, and replaced",
         Clic(50, 25) + Teclas("a b") +
             QStringList{"mousemove", "150", "25", "mousedown", "1", "mousemove", "60", "25", "mousemove", "12", "25",
                         "mouseup", "1"} +
             Teclas("x"),
         {"uno=a", "uno=ab", "uno=x"});
    fila("text answers no question",
         Boton(3) + Teclas("n o space Return Escape", 60) + Pausa(900) + Teclas("n") + Pausa(400) + Teclas("alt+n"),
         {"no"});
    fila("nor do the spaces and Returns in it",
         Boton(3) + Pausa(1000) + Teclas("e l space m o l i n o Return 8 4 Return", 150) + Pausa(900) + Teclas("alt+n"),
         {"no"});
    fila("nor does the Return of a text that came too early",
         Boton(3) + Pausa(500) + Teclas("8 4", 60) + Pausa(400) + Teclas("Return") + Pausa(900) + Teclas("alt+n"),
         {"no"});
    fila("who has ended his text answers at once what that opens",
         Clic(50, 25) + Teclas("m Return") + Pausa(600) + Teclas("Return"), {"uno=m", "leído"});
    // Four ways to the same question, each row named by its keys. The "x" before them must not
    // make the command pass for text. Alt+P gets a longer pause, because its button works for 400
    // ms before it asks.
    for (const auto& [teclas, ms] :
         {std::pair("x Escape", 600), {"x Tab Tab Tab Tab Delete", 600}, {"x alt+p", 1100}, {"x alt+f b", 600}})
        fila(teclas, Clic(50, 25) + Teclas(teclas) + Pausa(ms) + Teclas("Return"), {"uno=x", "sí"});
    fila("nor does a key that is still held down",
         Clic(50, 25) + QStringList{"keydown", "Escape"} + Pausa(2000) + QStringList{"keyup", "Escape"} + Pausa(900) +
             Teclas("Return"),
         {"sí"});
    fila("nor does it answer a clock",
         Clic(50, 345) + Teclas("a b c d e Return f", 150) + Pausa(1000) + Teclas("x Return"),
         {"uno=a", "uno=ab", "dicho x"});
    fila("nor is it a password", Clic(50, 145) + Teclas("a b Return c", 60) + Pausa(2500) + Teclas("x y Return"),
         {"contraseña xy"});
    fila("nor when it is typed slowly", Clic(50, 145) + Teclas("a b c d", 500) + Pausa(2500) + Teclas("x y Return"),
         {"contraseña xy"});
    fila("Return does when it is read", Boton(3) + Pausa(1000) + Teclas("Return"), {"sí"});
    // Runs this program once more as "cierra", which asks the window to close. --sync waits until
    // that has ended, so the "c" is typed after the request and has to arrive after it.
    fila("a window closes after what was typed before",
         Boton(0) + Teclas("a b") +
             QStringList{"exec", "--sync", "--args", "2", QCoreApplication::applicationFilePath(), "cierra"} +
             Teclas("c"),
         {"dos=a", "dos=ab", "cierra con ab", "dos=abc"});
    fila("nothing comes into the middle of work", Boton(4) + Pausa(100) + Clic(50, 25) + Teclas("a"), {"uno=a"});
    fila("but for Escape in a window that shows its progress", Boton(5) + Pausa(200) + Teclas("Escape"), {"cancelado"});
    fila("a process is given up by Escape", Clic(50, 225) + Pausa(1500) + Teclas("Escape") + Pausa(600), {"dejado"});
    fila("and by Return, when its button has been seen", Clic(50, 225) + Pausa(2500) + Teclas("Return") + Pausa(600),
         {"dejado"});
    // The Return comes 600 ms after a letter and counts as the end of a text. The process must
    // therefore run its full 6 seconds.
    fila("but not by who types ahead", Clic(50, 225) + Pausa(1500) + Teclas("a Return", 600), {"hecho"});
    fila("what is told during a wait can be closed, and the wait goes on",
         Clic(50, 265) + Pausa(2500) + Teclas("Return") + Clic(50, 25) + Teclas("a"), {"leído", "contesta", "uno=a"});
    fila("two digits at one time are two", Boton(0) + Teclas("0 0 0 0", 0), {"dos=0", "dos=00", "dos=000", "dos=0000"});
    fila("and stay in their order", Boton(0) + Teclas("2 0 0 2 2 0 0 2", 0),
         {"dos=2", "dos=20", "dos=200", "dos=2002", "dos=20022", "dos=200220", "dos=2002200", "dos=20022002"});
    // The key is held for 390 ms, within the 400 that the button works. Whatever repeats were made
    // meanwhile have to arrive as one "a".
    fila("a key held down does not pile up",
         Boton(0) + QStringList{"keydown", "a"} + Pausa(390) + QStringList{"keyup", "a"} + Teclas("b"),
         {"dos=a", "dos=ab"});
    fila("what others cannot read while a dialog of the desktop is open is their affair", Teclas("F11"), {"completa"});
    fila("a panel is no dialog of the desktop", Teclas("F9"), {"incompleta"});
    fila("work that never rests holds nobody up", Boton(6) + Teclas("a b"), {"dos=a", "dos=ab"});
    fila("and gives no key to a message that is closing", Boton(6) + Boton(3) + Pausa(1500) + Teclas("alt+n"), {"no"});
}

/// What reaches the program while somebody does that.
static QString LoQueLlega(const Escritorio& escritorio, const std::function<bool()>& haz, const char* ventana = "mesa")
{
    QProcess programa;
    programa.setProcessEnvironment(escritorio.GetEntorno());
    // Messages on the error channel go straight to the test's own, and do not get between the
    // lines that are compared.
    programa.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    programa.start(QCoreApplication::applicationFilePath(), {ventana});
    // The last key comes after all that went before it.
    if (!programa.waitForReadyRead(60000) || programa.readLine() != "ya\n" || !haz() || !escritorio.Haz(Teclas("F12")))
        return "no empieza";
    QStringList dicho;
    // One read may bring several lines, so those already here are taken before waiting for more.
    // Waiting first could run into the 60 seconds with the answer in hand.
    while (!dicho.endsWith("fin") && (programa.canReadLine() || programa.waitForReadyRead(60000)))
        dicho << QString::fromUtf8(programa.readLine().trimmed());
    // "fin" is taken out, so the tables do not list it. If it never came, "no termina" is added
    // and the comparison fails with what had arrived until then.
    if (!dicho.removeOne("fin"))
        dicho << "no termina";
    programa.kill();
    programa.waitForFinished();
    return dicho.join(", ");
}

void tst_en_orden::llega()
{
    QFETCH(QStringList, hace);
    QFETCH(QStringList, llega);
    // Compared as one joined text, so a failure shows both sequences whole.
    QCOMPARE(LoQueLlega(m_escritorio, [&] { return m_escritorio.Haz(hace); }), llega.join(", "));
}

/// Touches are clicks.
void tst_en_orden::conElDedo()
{
    // The first touch starts the slow button, and "a b" and the touch on "viejo" follow while it
    // works. The touch has to stay behind the keys.
    EscritorioTactil escritorio;
    if (!escritorio.EmpiezaTactil())
        QSKIP("There is no X server here that knows touches without a screen.");
    // One waits behind what was typed before.
    const auto trasTeclear = [&] {
        return escritorio.Toca(275, 25) && escritorio.Haz(Teclas("a b")) && escritorio.Toca(275, 105);
    };
    QCOMPARE(LoQueLlega(escritorio, trasTeclear), QString("dos=a, dos=ab, viejo"));
    // The second half of a double tap presses nothing that lay below.
    const auto dosVeces = [&] {
        return escritorio.Toca(275, 305) && escritorio.Haz(Pausa(1500)) && escritorio.Toca(240, 105) &&
               escritorio.Toca(240, 105) && escritorio.Haz(Pausa(500));
    };
    QCOMPARE(LoQueLlega(escritorio, dosVeces), QString("dicho"));
}

void tst_en_orden::unaVez_data()
{
    QTest::addColumn<QStringList>("hace");
    QTest::addColumn<QStringList>("llega");
    const auto fila = [](const char* que, const QStringList& hace, const QStringList& llega) {
        QTest::newRow(que) << hace << llega;
    };
    // 180 ms after the first, the same key counts as pressed twice. The rows that expect a second
    // press to count wait 700 ms or more.
    const QStringList otraVez = Pausa(180) + Teclas("Return"), cobra = Clic(45, 225) + Pausa(300) + Teclas("1 0");
    // If the second Return reached the list it would open the card of "a", and the lines that
    // follow would be different.
    fila("Return pressed twice stores a card, and opens no other one",
         Teclas("Insert x Return") + otraVez + Teclas("Insert y Return") + otraVez, {"=x", "=y"});
    fila("nor does it when it is held",
         Teclas("Insert x") + Sostiene("Return") + Teclas("Insert y") + Sostiene("Return"), {"=x", "=y"});
    // F8 opens "otra" over a card that holds "y". When it is accepted the focus goes to the card
    // behind, where the second Return must do nothing; the "z" then joins the "y", hence "=yz".
    fila("nor does it accept the card that lies behind",
         Teclas("Insert y F8 x Return") + otraVez + Pausa(700) + Teclas("z Return"), {"otra=x", "=yz"});
    fila("nor does the letter of a button",
         Teclas("Insert y F8 x alt+r") + Pausa(180) + Teclas("alt+r") + Pausa(700) + Teclas("z alt+r"),
         {"otra=x", "=yz"});
    fila("a moment later that accepts it", Teclas("Insert y F8 x alt+r") + Pausa(1500) + Teclas("alt+r"),
         {"otra=x", "=y"});
    fila("who accepts a dialog and then its card by the same letter is as fast as he likes",
         Teclas("Insert x") + Clic(45, 225) + Pausa(300) + Teclas("1 0 alt+r alt+r", 15), {"cobra 10", "=x"});
    fila("a button that is clicked twice opens one card",
         Clic(245, 225) + Pausa(180) + QStringList{"click", "1"} + Pausa(700) + Teclas("x Return") + Pausa(700) +
             Teclas("Return y Return"),
         {"nueva=x", "a=y"});
    // The clicks are as close as those on one button above, but on different rows. Both count, and
    // the card of "cobro", opened last, is accepted first.
    fila("two rows of a list beside open two",
         Clic(45, 362) + Pausa(180) + Clic(45, 386) + Pausa(700) + Teclas("x Return") + Pausa(700) + Teclas("Return"),
         {"cobro=x", "pedido=pedido"});
    fila("it does a moment later", Teclas("Insert x Return") + Pausa(700) + Teclas("Return y Return"), {"=x", "a=y"});
    fila("or behind another key", Teclas("Insert x Return Down Return y Return"), {"=x", "b=y"});
    fila("who opens a card and accepts it is as fast as he likes", Teclas("Return Return", 15), {"a=a"});
    fila("held, it opens one and does no more", Sostiene("Return") + Pausa(700) + Teclas("x Return"), {"a=x"});
    fila("who looks for somebody opens him at once", Clic(145, 225) + Pausa(300) + Teclas("x Return Return", 15),
         {"halla x"});
    fila("a button that has the keyboard back from its dialog is not pressed again",
         cobra + Teclas("Return") + otraVez + otraVez, {"cobra 10"});
    fila("nor when Return is held", cobra + Sostiene("Return"), {"cobra 10"});
    // The card opens with its text selected, so a second Supr that got through would empty it and
    // give "a=".
    fila("Supr takes nothing out of what it has opened", Teclas("Delete") + Pausa(180) + Teclas("Delete Return"),
         {"a=a"});
    fila("nor when it is held", Sostiene("Delete") + Teclas("Return"), {"a=a"});
    // Here the repeats have to go on: BackSpace empties the field from the end, and Supr from the
    // start after Home. Only then does "x" stand alone.
    fila("held in a field, it goes on as Backspace does",
         Teclas("Insert a b c d") + Sostiene("BackSpace") + Teclas("a b c d Home") + Sostiene("Delete") +
             Teclas("x Return"),
         {"=x"});
    fila("a command that does not repeat is given once, also while it is at work", Sostiene("F5") + Pausa(900),
         {"imprime"});
    fila("who has chosen in a menu opens a row at once", Teclas("F7 Down Return Return x Return", 60), {"a=x"});
    fila("another program's keys have no time, and come again and again", Teclas("F6") + Pausa(3500), {"a=a", "a=a"});
    fila("a text gets its lines", Clic(95, 300) + Sostiene("Return"), {"varias líneas"});
    fila("cells follow each other", Clic(280, 290) + Teclas("F2") + Sostiene("Return"), {"varias celdas"});
}

/// A key that is held down or pressed twice does once what it was pressed for.
void tst_en_orden::unaVez()
{
    QFETCH(QStringList, hace);
    QFETCH(QStringList, llega);
    QCOMPARE(LoQueLlega(
                 m_escritorio, [&] { return m_escritorio.Haz(hace); }, "fichero"),
             llega.join(", "));
}

int main(int argc, char** argv)
{
    // The three parts are told apart before any application object is made, since each needs a
    // different one or none at this point.
    if (argc > 1 && !qstrcmp(argv[1], "cierra"))
        return Escritorio::PideCierre();
    if (argc > 1 && (!qstrcmp(argv[1], "mesa") || !qstrcmp(argv[1], "fichero"))) {
        AplicacionEnOrden aplicacion(argc, argv);
        // Lies between the pauses of the tables: 60 and 180 ms are inside it, 700 ms is outside.
        QApplication::setDoubleClickInterval(650); // a busy machine is late with the second half
        const std::unique_ptr<QWidget> mesa(*argv[1] == 'm' ? static_cast<QWidget*>(new Mesa) : new Fichero);
        mesa->show();
        // Keys sent before the window is active could go nowhere. It is asked every 20 ms, and
        // "ya" is told once because the timer stops first.
        QTimer espera;
        QObject::connect(&espera, &QTimer::timeout, [&] {
            if (mesa->isActiveWindow()) {
                espera.stop();
                Di("ya");
            }
        });
        espera.start(20);
        return QApplication::exec();
    }
    // The tests need no widgets of their own, as the windows live in the processes they start.
    // This part therefore runs without a display.
    const QCoreApplication aplicacion(argc, argv);
    tst_en_orden prueba;
    return QTest::qExec(&prueba, argc, argv);
}
#include "tst_en_orden.moc"
