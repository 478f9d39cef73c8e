#pragma once

#include "clientgui/forms/ZCPVControlFormulario.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "programs/zclient/ZCClientWindow.h"

#include <QAbstractButton>
#include <QElapsedTimer>
#include <QLabel>
#include <QLineEdit>
#include <QMenu>
#include <QMenuBar>
#include <QMessageBox>
#include <QPainter>
#include <QTableView>
#include <QTimer>
#include <QToolButton>
#include <QtTest>

#include <functional>

/// Somebody who works with the client by mouse and keyboard alone. Both go to windows, as from a desktop: the keys to
/// what has the keyboard, a click to what lies under the pointer.
class Persona : public QObject
{
public:
    /// Waits for other processes may be long on a busy machine.
    static constexpr int mucho = 120000;

    Persona()
    {
        // A message that nobody expects must not stop the day; it is told in the end.
        connect(&m_vigila, &QTimer::timeout, this, [this] {
            auto* caja = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
            if (!caja || !m_pasos.isEmpty())
                m_inesperada = nullptr;
            else if (m_inesperada == caja) {
                m_atasco += caja->text() + '\n';
                caja->reject();
            } else
                m_inesperada = caja;
        });
        m_vigila.start(3000);
    }
    void PonVentana(QWidget* ventana) { m_ventana = ventana; }
    /// Where windows leave their pictures; empty for none. `nombre` comes before theirs.
    void PonFotos(const QString& carpeta, const QString& nombre)
    {
        m_fotos = carpeta;
        m_nombre = nombre;
        QDir().mkpath(carpeta);
    }

    // Windows
    /// In front of all others.
    static QWidget* Delante()
    {
        QWidget* modal = QApplication::activeModalWidget();
        return modal ? modal : QApplication::activeWindow();
    }
    template<typename T>
    static T* EnDialogo()
    {
        auto* dialogo = qobject_cast<T*>(QApplication::activeModalWidget());
        if (!dialogo || !dialogo->isVisible())
            return nullptr;
        // One that lay under another does not get the keyboard back by itself.
        if (!dialogo->isActiveWindow())
            dialogo->activateWindow();
        return dialogo->isActiveWindow() ? dialogo : nullptr;
    }
    /// The record in front, in a dialog or in the window's current view.
    ZCPVControlFormulario* Formulario() const
    {
        if (QWidget* modal = QApplication::activeModalWidget())
            return modal->findChild<ZCPVControlFormulario*>();
        auto* ventana = qobject_cast<ZCClientWindow*>(m_ventana);
        ZCViewMapVision* vista = ventana ? ventana->GetCurrentView() : nullptr;
        return vista ? vista->findChild<ZCPVControlFormulario*>() : nullptr;
    }
    QWidget* Control(const char* id) const
    {
        return Formulario() ? Formulario()->GetControl(ZCIdentificadorPrimario(id)) : nullptr;
    }
    /// What a field shows.
    QString Muestra(const char* id) const
    {
        QWidget* control = Control(id);
        const auto* linea = qobject_cast<QLineEdit*>(control);
        if (!linea && control)
            linea = control->findChild<QLineEdit*>();
        return linea ? linea->text() : QString();
    }

    /// On a busy machine a window says that the server is waited for, and stays for a moment.
    static void EsperaTurno()
    {
        QTRY_VERIFY_WITH_TIMEOUT(!qobject_cast<ZCEsperaServidor*>(QApplication::activeModalWidget()), mucho);
    }

    // Mouse
    static void Clic(QWidget* widget) { Clic(widget, widget->rect().center()); }
    static void Clic(QWidget* widget, const QPoint& lugar)
    {
        EsperaTurno();
        QWidget* ventana = widget->window();
        QTest::mouseClick(ventana->windowHandle(), Qt::LeftButton, {}, widget->mapTo(ventana, lugar));
        QCoreApplication::processEvents();
    }
    /// A button of the window in front, by what is written on it, as soon as it can be pressed.
    bool Pulsa(const QString& texto) const
    {
        QAbstractButton* boton = nullptr;
        if (!QTest::qWaitFor([&] { return (boton = Boton(texto)) != nullptr; }, mucho))
            return false;
        Clic(boton);
        return true;
    }
    QAbstractButton* Boton(const QString& texto) const
    {
        const QWidget* delante = QApplication::activeModalWidget();
        for (QAbstractButton* boton : (delante ? delante : m_ventana.data())->findChildren<QAbstractButton*>())
            if (boton->isVisible() && boton->isEnabled() && boton->text().remove('&') == texto)
                return boton;
        return nullptr;
    }
    /// "Ventas", "Buscar clientes"
    bool Menu(const QString& menu, const QString& orden) const
    {
        const auto busca = [](const QWidget* en, const QString& texto) -> QAction* {
            for (QAction* accion : en->actions())
                if (accion->text().remove('&') == texto && accion->isEnabled())
                    return accion;
            return nullptr;
        };
        auto* barra = static_cast<QMainWindow*>(m_ventana.data())->menuBar();
        QAction* titulo = busca(barra, menu);
        QAction* accion = titulo ? busca(titulo->menu(), orden) : nullptr;
        if (!accion)
            return false;
        Clic(barra, barra->actionGeometry(titulo).center());
        if (!QTest::qWaitFor([&] { return titulo->menu()->isVisible(); }, mucho))
            return false;
        Clic(titulo->menu(), titulo->menu()->actionGeometry(accion).center());
        return true;
    }
    static void ClicEnFila(QTableView* tabla, int fila, int columna)
    {
        const QModelIndex celda = tabla->model()->index(fila, columna);
        tabla->scrollTo(celda);
        Clic(tabla->viewport(), tabla->visualRect(celda).center());
    }

    // Keyboard
    void Tecla(int tecla, Qt::KeyboardModifiers con = {}) const { Envia(tecla, {}, con); }
    /// For timers that watch: the text of the message in sight, which is then closed; empty without one. What follows
    /// its end does not run inside the timer.
    static QString CierraMensaje()
    {
        auto* caja = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        if (!caja || !caja->isVisible() || caja->property("cerrada").toBool())
            return {};
        caja->setProperty("cerrada", true);
        for (const QEvent::Type tipo : {QEvent::KeyPress, QEvent::KeyRelease})
            QCoreApplication::postEvent(caja, new QKeyEvent(tipo, Qt::Key_Return, {}));
        return caja->text();
    }
    void Teclea(const QString& texto) const
    {
        for (const QChar letra : texto)
            Envia(letra.toUpper().unicode(), letra, {});
    }
    /// Replaces what stands in a field.
    void Escribe(QWidget* campo, const QString& texto) const
    {
        Clic(campo);
        Tecla(Qt::Key_A, Qt::ControlModifier);
        Teclea(texto);
    }

    /// What is done in windows that are about to open, and keep whoever has opened them waiting: each as soon as it can
    /// be done.
    struct Paso
    {
        std::function<bool()> cuando;
        std::function<void()> que;
    };
    void Despues(const QList<Paso>& pasos)
    {
        const bool parado = m_pasos.isEmpty();
        m_pasos += pasos;
        m_reloj.start();
        if (parado)
            Sigue();
    }
    /// Presses a button of the message that comes, and keeps what it says in `texto`.
    Paso Responde(QMessageBox::StandardButton boton, QString* texto = nullptr, const char* foto = nullptr)
    {
        return {[boton] {
                    auto* caja = EnDialogo<QMessageBox>();
                    return caja && caja->button(boton);
                },
                [=] {
                    auto* caja = EnDialogo<QMessageBox>();
                    if (texto)
                        *texto = caja->text();
                    if (foto)
                        Foto(foto);
                    Clic(caja->button(boton));
                }};
    }
    /// Nothing is left to be done; otherwise what has been in the way.
    QString Pendiente()
    {
        const bool hecho = QTest::qWaitFor([this] { return m_pasos.isEmpty(); }, mucho);
        m_pasos.clear();
        return hecho ? m_atasco : QStringLiteral("steps are left");
    }

    /// All that is on the screen, at normal and double resolution.
    void Foto(const char* que) const
    {
        if (m_fotos.isEmpty())
            return;
        EsperaTurno();
        QWidget* popup = QApplication::activePopupWidget();
        QWidget* debajo = Delante() ? Delante() : m_ventana.data();
        if (!debajo)
            return;
        QRect todo(debajo->mapToGlobal({}), debajo->size());
        if (popup)
            todo |= QRect(popup->mapToGlobal({}), popup->size());
        for (const int densidad : {1, 2}) {
            QPixmap foto(todo.size() * densidad);
            foto.setDevicePixelRatio(densidad);
            foto.fill(Qt::transparent);
            for (QWidget* widget : {debajo, popup})
                if (widget)
                    widget->render(&foto, widget->mapToGlobal({}) - todo.topLeft());
            foto.save(QStringLiteral("%1/%2_%3_x%4.png").arg(m_fotos, que, m_nombre).arg(densidad));
        }
    }

private:
    void Envia(int tecla, const QString& texto, Qt::KeyboardModifiers con) const
    {
        EsperaTurno();
        QWidget* modal = QApplication::activeModalWidget();
        const QPointer<QWidget> ventana(modal ? modal : m_ventana.data());
        // Without a display nobody gives a window the keyboard when the one before it closes, and one that is hidden
        // may keep it. Other dialogs may come and go meanwhile, or this may have been one.
        const auto tieneTeclado = [&] {
            if (QApplication::activePopupWidget() || !ventana || !ventana->isVisible())
                return true;
            if (QApplication::activeWindow() == ventana && QGuiApplication::focusWindow() == ventana->windowHandle())
                return true;
            const QWidget* delante = QApplication::activeModalWidget();
            if (!delante || delante == ventana)
                ventana->activateWindow();
            return false;
        };
        if (!QTest::qWaitFor(tieneTeclado, mucho)) {
            qWarning() << "The keyboard is not in" << ventana << "but in" << QApplication::activeWindow();
            return;
        }
        // The window may have gone by the time that the key comes up.
        for (const QTest::KeyAction accion : {QTest::Press, QTest::Release})
            if (QWindow* conTeclado = QGuiApplication::focusWindow())
                QTest::sendKeyEvent(accion, conTeclado, Qt::Key(tecla), texto, con);
        QCoreApplication::processEvents();
    }
    void Sigue()
    {
        constexpr int ms = 20;
        if (m_pasos.isEmpty())
            return;
        if (m_reloj.hasExpired(mucho)) {
            QWidget* modal = QApplication::activeModalWidget();
            m_atasco = QStringLiteral("%1 steps are left in front of %2 \"%3\"")
                           .arg(m_pasos.size())
                           .arg(modal ? modal->metaObject()->className() : "no dialog",
                                modal ? modal->windowTitle() : QString());
            Foto("atasco");
            m_pasos.clear();
            if (modal)
                modal->close();
            return;
        }
        const Paso paso = m_pasos.first();
        const bool ya = paso.cuando();
        if (ya) {
            m_pasos.removeFirst();
            m_reloj.start();
        }
        // What is done now may end only after what comes next.
        QTimer::singleShot(ms, this, [this] { Sigue(); });
        if (ya)
            paso.que();
    }

    QPointer<QWidget> m_ventana;
    QString m_fotos, m_nombre;
    QList<Paso> m_pasos;
    QElapsedTimer m_reloj; ///< since the last step
    QString m_atasco;
    QTimer m_vigila;
    QPointer<QMessageBox> m_inesperada;
};
