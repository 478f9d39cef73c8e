#pragma once

#include "basegui/editors/ZLineEditBrowser.h"
#include "core/values/ZCStringsMapIdiomas.h"

#include <QList>
#include <QLocale>
#include <QPointer>

class ZCEditIdiomas;
class ZCMapCaja;

/// A text in several languages: the line edits the one that the current language gets, the button all of them.
class ZCEditBrowserIdiomas : public ZLineEditBrowser
{
    Q_OBJECT
public:
    explicit ZCEditBrowserIdiomas(QWidget* parent = nullptr);

    void setIdiomas(QList<QLocale> idiomas);
    /// Those of a box; none for null.
    void setIdiomas(const ZCMapCaja*);
    void setStringsMapIdiomas(const ZCStringsMapIdiomas&);
    const ZCStringsMapIdiomas& getStringsMapIdiomas();

public slots:
    void setText(const QString& szTexto);
    void onIdiomasChanged(const ZCStringsMapIdiomas& aStringsMapIdiomas);
    void onIdiomasCancel(const ZCStringsMapIdiomas&) {}

protected:
    void onPressBrowser() override;

private:
    void TomaLinea();

    ZCStringsMapIdiomas m_textos;
    QList<QLocale> m_idiomas;
    QPointer<ZCEditIdiomas> m_popup;
};
