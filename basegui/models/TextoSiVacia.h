#pragma once

#include <QWidget>

class QAbstractItemView;

/// Says what to do in the place of the rows, as long as a view has none. The view keeps it, and has its model by then.
class TextoSiVacia : public QWidget
{
public:
    TextoSiVacia(const QString& texto, QAbstractItemView* vista);

protected:
    void paintEvent(QPaintEvent*) override;

private:
    QString m_texto;
};
