#include "devgui/editors/values/ZCEditBrowserIdiomas.h"

#include "core/model/ZCMapCaja.h"
#include "devgui/editors/values/ZCEditIdiomas.h"
#include "devgui/widgets/ZCGestorRecursos.h"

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
    TomaLinea();
    return m_textos;
}

void ZCEditBrowserIdiomas::setText(const QString& szTexto)
{
    m_pLineEdit->setText(szTexto);
    TomaLinea();
}

/// Into the entry that the current language gets, which may be that of another one.
void ZCEditBrowserIdiomas::TomaLinea()
{
    const qint32 key = m_textos.BuscaKeyLocale(ZCStringsMapIdiomas::m_localeCurrent);
    const QString texto = m_pLineEdit->text();
    if (texto.isEmpty())
        m_textos.textos.remove(key);
    else
        m_textos.textos.insert(key, texto);
}

void ZCEditBrowserIdiomas::onIdiomasChanged(const ZCStringsMapIdiomas& aStringsMapIdiomas)
{
    m_textos = aStringsMapIdiomas;
    m_pLineEdit->setText(m_textos.GetCurrentString(true));
}

void ZCEditBrowserIdiomas::onPressBrowser()
{
    TomaLinea();
    if (m_popup) {
        m_popup->SetTextos(m_textos);
    } else {
        m_popup = new ZCEditIdiomas(&m_idiomas, m_textos, this);
        connect(m_popup, &ZCEditIdiomas::idiomasChanged, this, &ZCEditBrowserIdiomas::onIdiomasChanged);
        connect(m_popup, &ZCEditIdiomas::idiomasCancel, this, &ZCEditBrowserIdiomas::onIdiomasCancel);
    }
    m_popup->show();
}

#include "moc_ZCEditBrowserIdiomas.cpp"
