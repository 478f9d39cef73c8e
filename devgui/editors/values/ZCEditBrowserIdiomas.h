#pragma once

#include "basegui/editors/ZLineEditBrowser.h"
#include "core/values/ZCStringsMapIdiomas.h"

#include <QList>
#include <QLocale>
#include <QPointer>

class ZCEditIdiomas;
class ZCMapCaja;

/// The key of what somebody writes over the text that he is shown. It is the key of that text, unless it belongs to
/// another language and the project speaks both: then he gets an entry of his own.
qint32 GetKeyEscrita(const ZCStringsMapIdiomas&, const QList<QLocale>& delProyecto);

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
    void onIdiomasChanged(const ZCStringsMapIdiomas& aStringsMapIdiomas);
    void onIdiomasCancel(const ZCStringsMapIdiomas&) {}

protected:
    void onPressBrowser() override;

private:
    ZCStringsMapIdiomas m_textos;
    ZCStringsMapIdiomas m_conLinea; ///< the same with what the line says now
    QList<QLocale> m_idiomas;
    QPointer<ZCEditIdiomas> m_popup;
};
