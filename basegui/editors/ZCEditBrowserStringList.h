#pragma once

#include "basegui/editors/ZLineEditBrowser.h"

#include <QStringList>

/// A list of texts, shown in one line and edited one below the other.
class ZCEditBrowserStringList : public ZLineEditBrowser
{
    Q_OBJECT
public:
    explicit ZCEditBrowserStringList(QWidget* parent = nullptr);

    void setLista(const QStringList& lista);

    QStringList m_textosElegidos;

protected:
    void onPressBrowser() override;
};
