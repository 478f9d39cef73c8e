#pragma once

#include <QDialog>

class QTextBrowser;

/// The licence notices of what the program contains of others.
class ZCDlgCreditos : public QDialog
{
    Q_OBJECT
public:
    ZCDlgCreditos(const QString& programa, QWidget* parent);

public slots:
    int exec() override;

protected:
    void mousePressEvent(QMouseEvent* evento) override;

private:
    QTextBrowser* m_texto;
};
