#pragma once

#include "basegui/editors/ZLineEditBrowser.h"

#include <QFont>

/// A font, shown by its description and chosen in the font dialog.
class ZCEditBrowserFont : public ZLineEditBrowser
{
    Q_OBJECT
    Q_PROPERTY(QFont currentFont READ currentFont WRITE setFont NOTIFY currentFontChanged)
public:
    explicit ZCEditBrowserFont(QWidget* parent = nullptr);

    QFont currentFont() const { return m_fuente; }
    /// The font that is edited, not the one in which the editor writes.
    void setFont(const QFont& fuente);

signals:
    void currentFontChanged(const QFont& fuente);

protected:
    void onPressBrowser() override;

private:
    QFont m_fuente;
};
