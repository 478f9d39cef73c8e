#pragma once

#include <QApplication>
#include <QTimer>
#include <QtTest>

/// Sends keys to whoever has the keyboard, one at each turn of the event loop, so that they also reach what a dialog or
/// a menu runs. "F4 Down Return" are keys, 'abc' is typed.
class Teclado : public QObject
{
public:
    explicit Teclado(const QString& teclas) : Teclado(teclas.split(QLatin1Char(' '), Qt::SkipEmptyParts)) {}
    explicit Teclado(const QStringList& teclas) : m_teclas(teclas) { QTimer::singleShot(5, this, &Teclado::Pulsa); }
    bool HaTerminado() const { return m_teclas.isEmpty() && !m_pulsando; }

private:
    void Pulsa()
    {
        QTimer::singleShot(5, this, &Teclado::Pulsa); // a key may not come back before the others
        if (m_teclas.isEmpty()) {
            // What the keys have left open would wait for ever.
            QWidget* abierto = QApplication::activePopupWidget();
            if (!abierto)
                abierto = QApplication::activeModalWidget();
            if (abierto && ++m_esperas > 60)
                abierto->close();
            return;
        }
        QWidget* popup = QApplication::activePopupWidget();
        QWidget* modal = QApplication::activeModalWidget();
        QWidget* donde = popup ? popup->focusWidget() : QApplication::focusWidget();
        if (!donde)
            donde = popup;
        if (!donde || (modal && !popup && !modal->isAncestorOf(donde))) {
            QApplication::setActiveWindow(modal ? modal : m_ventana.data());
            return; // a window is on its way
        }
        const QString tecla = m_teclas.takeFirst();
        ++m_pulsando;
        if (tecla.startsWith(QLatin1Char('\''))) {
            for (const QChar c : tecla.mid(1, tecla.size() - 2)) {
                if (c.unicode() < 0x80) {
                    QTest::keyClick(donde, c.toLatin1());
                } else { // the test library has no such keys
                    QKeyEvent pulsa(QEvent::KeyPress, Qt::Key_unknown, Qt::NoModifier, QString(c));
                    QCoreApplication::sendEvent(donde, &pulsa);
                }
            }
        } else {
            const int codigo = QKeySequence(tecla)[0];
            QTest::keyClick(donde, Qt::Key(codigo & ~Qt::KeyboardModifierMask),
                            Qt::KeyboardModifiers(codigo & Qt::KeyboardModifierMask));
        }
        --m_pulsando;
    }

    QStringList m_teclas;
    QPointer<QWidget> m_ventana = QApplication::activeWindow(); ///< Qt may have none on a busy machine
    int m_pulsando = 0;
    int m_esperas = 0;
};
