/*
 * Edits one language's text in a line and opens a popup for the texts in all languages. `m_textos`
 * holds what was last set or reported by the popup. What is typed stays in the line until
 * getStringsMapIdiomas merges it into `m_conLinea`, a copy, so `m_textos` remains the state to
 * compare with.
 */
#include "devgui/editors/values/ZCEditBrowserIdiomas.h"

#include "core/model/ZCMapCaja.h"
#include "devgui/editors/values/ZCEditIdiomas.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <algorithm>

// Gives the key under which a typed text is stored. The language is the key divided by 65536.
// Usually it is the key of the text shown; but when that belongs to another language of the
// project, and the project has the current one, the project's own key is taken, so that typing
// does not overwrite the other language's text.
qint32 GetKeyEscrita(const ZCStringsMapIdiomas& textos, const QList<QLocale>& delProyecto)
{
    const QLocale& actual = ZCStringsMapIdiomas::m_localeCurrent;
    ZCStringsMapIdiomas proyecto;
    for (const QLocale& idioma : delProyecto)
        proyecto.textos.insert(ZCStringsMapIdiomas::GetKeyLocale(idioma), QString());
    const qint32 mostrada = textos.BuscaKeyLocale(actual);
    const qint32 suya = proyecto.BuscaKeyLocale(actual);
    const bool esDeOtro = std::any_of(delProyecto.begin(), delProyecto.end(), [&](const QLocale& idioma) {
        return idioma.language() != actual.language() && idioma.language() == mostrada / 65536;
    });
    return esDeOtro && suya / 65536 == actual.language() ? suya : mostrada;
}

ZCEditBrowserIdiomas::ZCEditBrowserIdiomas(QWidget* parent) : ZLineEditBrowser(parent, false)
{
    SetIcono(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_idioma));
}

void ZCEditBrowserIdiomas::setIdiomas(QList<QLocale> idiomas)
{
    delete m_popup;
    m_idiomas = idiomas;
}

void ZCEditBrowserIdiomas::setIdiomas(const ZCMapCaja* caja)
{
    setIdiomas(caja ? caja->GetIdiomas() : QList<QLocale>());
}

void ZCEditBrowserIdiomas::setStringsMapIdiomas(const ZCStringsMapIdiomas& textos)
{
    m_textos = textos;
    m_pLineEdit->setText(textos.GetCurrentString(true));
    m_pLineEdit->selectAll();
}

const ZCStringsMapIdiomas& ZCEditBrowserIdiomas::getStringsMapIdiomas()
{
    m_conLinea = m_textos;
    const QString texto = m_pLineEdit->text();
    // An untouched line adds nothing, so a text shown from another language is not stored as one's
    // own.
    if (texto != m_textos.GetCurrentString(true)) {
        const qint32 key = GetKeyEscrita(m_textos, m_idiomas);
        // An emptied text gives way to another language's; where that one is shown already, one's own is empty.
        if (!texto.isEmpty() || !m_conLinea.textos.remove(key))
            m_conLinea.textos.insert(key, texto);
    }
    return m_conLinea;
}

void ZCEditBrowserIdiomas::onIdiomasChanged(const ZCStringsMapIdiomas& aStringsMapIdiomas)
{
    m_textos = aStringsMapIdiomas;
    m_pLineEdit->setText(m_textos.GetCurrentString(true));
}

void ZCEditBrowserIdiomas::onPressBrowser()
{
    const ZCStringsMapIdiomas& textos = getStringsMapIdiomas();
    if (m_popup) {
        m_popup->SetTextos(textos);
    } else {
        m_popup = new ZCEditIdiomas(&m_idiomas, textos, this);
        connect(m_popup, &ZCEditIdiomas::idiomasChanged, this, &ZCEditBrowserIdiomas::onIdiomasChanged);
        connect(m_popup, &ZCEditIdiomas::idiomasCancel, this, &ZCEditBrowserIdiomas::onIdiomasCancel);
    }
    m_popup->show();
}

#include "moc_ZCEditBrowserIdiomas.cpp"
