#pragma once

#include <QDialog>
#include <QElapsedTimer>
#include <QTimer>

#include <functional>

class QLabel;

/// What the user sees while the program waits for a server longer than a second, and the way to give up. It goes by
/// itself when the answer comes. A modal dialog with a progress bar of its own does without it. Over what somebody
/// types it does not open for work that nobody has ordered, unless that takes very long.
class ZCEsperaServidor : public QDialog
{
    Q_OBJECT
public:
    /// From now on every wait of the interface is shown.
    static void Instala();
    /// Gives up the wait that is going on: its window has been closed.
    static void Abandona();
    /// Whether what runs now does so in the middle of a wait: whoever waits is still at work with his view.
    static bool EstaEsperando();
    /// Once events are at rest, as long as `para` lives. Not while whoever has asked for it waits for a server: what Qt
    /// posts, a `singleShot` of 0 ms too, runs in the middle of that.
    static void Despues(QObject* para, const std::function<void()>& haz);
    /// Whether a dialog shows itself how far something has got. False for none.
    static bool TieneProgreso(const QWidget* dialogo);

    ZCEsperaServidor();
    void Muestra(const QString& aQue);
    void Oculta();

protected:
    void customEvent(QEvent* suceso) override;
    /// Signing out of the desktop closes all windows, and nobody has asked for the end of the work.
    void closeEvent(QCloseEvent* suceso) override;

private:
    static bool Sigue(const QString& aQue, int ms);

    QLabel* m_texto;
    QElapsedTimer m_desdeOculta;
    QTimer m_fin;
    bool m_repetida = false; ///< shown again at once: it stays a little, or nobody could press its button
};
