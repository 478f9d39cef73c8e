#pragma once

#include "devgui/editors/inspector/ZCPropertyTreeView.h"

class LugarArbol;

/// The property inspector, over a `ZCMapObjetoPropertyProxyModel`. It keeps its place from one object to the next.
class ZCMapObjetoPropertyTreeView : public ZCPropertyTreeView
{
    Q_OBJECT
public:
    explicit ZCMapObjetoPropertyTreeView(QWidget* parent = nullptr);

    void setModel(QAbstractItemModel*) override;

public slots:
    /// Opens the properties of the object itself.
    void OnExpandRoot();

protected:
    /// Tab leads to what can be written: whoever types on behind a name means the comment.
    QModelIndex moveCursor(CursorAction, Qt::KeyboardModifiers) override;
    void drawBranches(QPainter*, const QRect&, const QModelIndex&) const override;

private:
    void GuardaEditor();
    void Repone();

    LugarArbol* m_lugar;
};
