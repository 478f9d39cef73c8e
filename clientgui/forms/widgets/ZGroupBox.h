#pragma once

#include <QGroupBox>

/// A group box whose widgets scripts can walk through.
class ZGroupBox : public QGroupBox
{
    Q_OBJECT
public:
    explicit ZGroupBox(QWidget* padre = nullptr) : QGroupBox(padre) {}

public slots:
    int childWidgetCount() const { return Hijos().size(); }
    /// Null beyond the last.
    QWidget* childWidgetAt(int nIndex) const { return Hijos().value(nIndex); }

private:
    QList<QWidget*> Hijos() const { return findChildren<QWidget*>(QString(), Qt::FindDirectChildrenOnly); }
};
