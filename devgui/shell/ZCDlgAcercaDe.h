#pragma once

#include <QDialog>

class QTextBrowser;
class ZCHeaderBox;

/// The about box: versions, machine, what the program adds, and the credits.
class ZCDlgAcercaDe : public QDialog
{
    Q_OBJECT
public:
    ZCDlgAcercaDe(const QString& programa, QWidget* parent);

    /// A line of rich text at the end of the page. It is seen from the next `exec` on.
    void AddTexto(const QString& szTexto);
    /// What is known of the encrypted link with a server; nothing for any other.
    void AddTextoSslInfo(const QString& szServidor);

    QString GetSystemInfoString() const;
    QString GetCopyrightString() const;
    QString GetAdvertenciatString() const;

public slots:
    int exec() override;

protected slots:
    void onCreditos();

protected:
    void mousePressEvent(QMouseEvent* evento) override;

private:
    QTextBrowser* m_texto;
    QString m_textoAdicional;
    QString m_programa;
};
