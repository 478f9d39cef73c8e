#pragma once

#include <QMessageBox>

class QTimer;

/// A message box that can close itself: it counts the seconds down in its title and then presses its default button.
class ZCMessageBox : public QMessageBox
{
    Q_OBJECT
public:
    /// With 0 seconds the box stays until the user closes it.
    explicit ZCMessageBox(QWidget* parent = nullptr, unsigned int segundos = 0);
    ZCMessageBox(QMessageBox::Icon icono, const QString& titulo, const QString& texto,
                 QMessageBox::StandardButtons botones = QMessageBox::NoButton, QWidget* parent = nullptr,
                 unsigned int segundos = 0, Qt::WindowFlags flags = Qt::Dialog | Qt::MSWindowsFixedSizeDialogHint);

    /// Starts the countdown anew; 0 seconds end it.
    void SetTimer(unsigned int segundos);
    void ClearTimer();
    void SetCustomTitle();
    void setWindowTitle(const QString& titulo);

    static QMessageBox::StandardButton information(QWidget* parent, const QString& titulo, const QString& texto,
                                                   unsigned int segundos = 0,
                                                   QMessageBox::StandardButtons botones = QMessageBox::Ok,
                                                   QMessageBox::StandardButton botonDefecto = QMessageBox::NoButton);
    static QMessageBox::StandardButton warning(QWidget* parent, const QString& titulo, const QString& texto,
                                               unsigned int segundos = 0,
                                               QMessageBox::StandardButtons botones = QMessageBox::Ok,
                                               QMessageBox::StandardButton botonDefecto = QMessageBox::NoButton);
    static QMessageBox::StandardButton critical(QWidget* parent, const QString& titulo, const QString& texto,
                                                unsigned int segundos = 0,
                                                QMessageBox::StandardButtons botones = QMessageBox::Ok,
                                                QMessageBox::StandardButton botonDefecto = QMessageBox::NoButton);
    static QMessageBox::StandardButton
    question(QWidget* parent, const QString& titulo, const QString& texto, unsigned int segundos = 0,
             QMessageBox::StandardButtons botones = QMessageBox::Yes | QMessageBox::No,
             QMessageBox::StandardButton botonDefecto = QMessageBox::NoButton);
    /// `Cancel` when the box was closed without a button. Off the GUI thread nobody can be asked: the text is handed to
    /// the message manager as a notice, and the answer is `Cancel` at once.
    static QMessageBox::StandardButton MessageBoxModal(QMessageBox::Icon icono, QWidget* parent, const QString& titulo,
                                                       const QString& texto, QMessageBox::StandardButtons botones,
                                                       QMessageBox::StandardButton botonDefecto, unsigned int segundos);

public slots:
    void onTimerEvent();

private:
    QTimer* m_timer = nullptr;
    unsigned int m_segundos = 0;
    QString m_szTitulo;
};
