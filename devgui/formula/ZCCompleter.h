#pragma once

#include <QCompleter>

/// Completes paths of which each part, behind a ".", lies one level deeper in the model's tree. A click beside its list
/// closes that, and goes on to what lies there.
class ZCCompleter : public QCompleter
{
    Q_OBJECT
public:
    explicit ZCCompleter(QObject* parent) : QCompleter(parent) {}

    QString pathFromIndex(const QModelIndex&) const override;
    QStringList splitPath(const QString& path) const override { return path.split(QLatin1Char('.')); }

protected:
    bool eventFilter(QObject*, QEvent*) override;
};
