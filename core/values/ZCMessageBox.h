#pragma once

#include <QMessageBox>

class QTimer;

/// A message box that can close itself: it counts the seconds down in its title and then presses its default button.
class ZCMessageBox : public QMessageBox
{
    Q_OBJECT
public:
    /// With 0 seconds the box stays until the user closes it.
    explicit ZCMessageBox(QWidget* pParent = nullptr, unsigned int nSegundos = 0);
    ZCMessageBox(QMessageBox::Icon nIcono, const QString& szTitulo, const QString& szTexto,
                 QMessageBox::StandardButtons nBotones = QMessageBox::NoButton, QWidget* pParent = nullptr,
                 unsigned int nSegundos = 0, Qt::WindowFlags nFlags = Qt::Dialog | Qt::MSWindowsFixedSizeDialogHint);

    /// Starts the countdown anew; 0 seconds end it.
    void SetTimer(unsigned int nSegundos);
    void ClearTimer();
    void SetCustomTitle();
    void setWindowTitle(const QString& szTitulo);

    static QMessageBox::StandardButton information(QWidget* pParent, const QString& szTitulo, const QString& szTexto,
                                                   unsigned int nSegundos = 0,
                                                   QMessageBox::StandardButtons nBotones = QMessageBox::Ok,
                                                   QMessageBox::StandardButton nBotonDefecto = QMessageBox::NoButton);
    static QMessageBox::StandardButton warning(QWidget* pParent, const QString& szTitulo, const QString& szTexto,
                                               unsigned int nSegundos = 0,
                                               QMessageBox::StandardButtons nBotones = QMessageBox::Ok,
                                               QMessageBox::StandardButton nBotonDefecto = QMessageBox::NoButton);
    static QMessageBox::StandardButton critical(QWidget* pParent, const QString& szTitulo, const QString& szTexto,
                                                unsigned int nSegundos = 0,
                                                QMessageBox::StandardButtons nBotones = QMessageBox::Ok,
                                                QMessageBox::StandardButton nBotonDefecto = QMessageBox::NoButton);
    static QMessageBox::StandardButton
    question(QWidget* pParent, const QString& szTitulo, const QString& szTexto, unsigned int nSegundos = 0,
             QMessageBox::StandardButtons nBotones = QMessageBox::Yes | QMessageBox::No,
             QMessageBox::StandardButton nBotonDefecto = QMessageBox::NoButton);
    /// `Cancel` when the box was closed without a button. Off the GUI thread nobody can be asked: the text is handed to
    /// the message manager as a notice, and the answer is `Cancel` at once.
    static QMessageBox::StandardButton MessageBoxModal(QMessageBox::Icon nIcono, QWidget* pParent,
                                                       const QString& szTitulo, const QString& szTexto,
                                                       QMessageBox::StandardButtons nBotones,
                                                       QMessageBox::StandardButton nBotonDefecto,
                                                       unsigned int nSegundos);

public slots:
    void onTimerEvent();

private:
    QTimer* m_pTimer = nullptr;
    unsigned int m_nSegundos = 0;
    QString m_szTitulo;
};
