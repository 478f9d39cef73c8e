#pragma once

#include "core/model/ZCMapObjeto.h"

#include <QMenu>
#include <QPointer>

/// What a menu object will look like. Its entries, which do nothing, are made when it opens.
class ZCMenu : public QMenu
{
    Q_OBJECT
public:
    explicit ZCMenu(QWidget* parent = nullptr);

    void SetMapMenu(ZCMapObjeto* menu);

public slots:
    void CreateActions();

private:
    void BorraEntradas();

    QPointer<ZCMapObjeto> m_menu;
    bool m_pendiente = false;
};
