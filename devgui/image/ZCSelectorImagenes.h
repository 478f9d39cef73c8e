#pragma once

#include <QPixmap>
#include <QWidget>

class QButtonGroup;

/// Pictures of which one is chosen, column by column.
class ZCSelectorImagenes : public QWidget
{
    Q_OBJECT
public:
    /// -1 rows: as many as the columns leave.
    ZCSelectorImagenes(const QList<QPixmap>& pixmaps, int rows, int columns, QWidget* parent);

    int GetElegida() const;
    void Elige(int id);

signals:
    void buttonClicked(int id);

private:
    QButtonGroup* m_grupo;
};
