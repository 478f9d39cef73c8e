#include "core/model/TextoBanco.h"
#include "devgui/script/EditorCodigo.h"
#include "devgui/script/PaginaEditada.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/web/ZCWebView.h"

#include <Qsci/qsciscintilla.h>

#include <QScopedValueRollback>
#include <QTabWidget>
#include <QWebFrame>
#include <QWebView>

// The page of an HTML text, in which people write as well.

void ZCEditScript::CreateEditWeb()
{
    m_pestanas = new QTabWidget(this);
    m_pestanas->setTabPosition(QTabWidget::South);
    m_pestanas->setTabShape(QTabWidget::Triangular);
    m_web = new ZCWebView(false, true, m_pestanas);
    m_pagina = new PaginaEditada(m_web);
    m_web->SetPagina(m_pagina);
    PonPapelBlanco(m_web->GetWebView());
    connect(m_pagina, &QWebPage::contentsChanged, this, &ZCEditScript::onWebPageContentsChanged);
    connect(m_pestanas, &QTabWidget::currentChanged, this, [this] {
        if (m_paginaAtrasada)
            PideRehacerPagina();
    });
    RehazPagina();
}

void ZCEditScript::PideRehacerPagina()
{
    if (!m_pagina || m_escribeEnPagina)
        return;
    m_paginaAtrasada = true;
    if (m_web->isVisible())
        m_rehacerPagina.start(0);
}

void ZCEditScript::RehazPagina()
{
    m_paginaAtrasada = false;
    const QString html = QString::fromUtf8(GetTextoEditor(m_editor));
    m_pagina->SetHtml(html);
    // What a server replaces would come back as a comment.
    m_conPlantilla = html.contains(QLatin1String("<?")) || html.contains(QLatin1String("<%"));
    ActualizaSoloLectura();
}

void ZCEditScript::onWebPageContentsChanged()
{
    if (m_sincronizando || !m_pagina)
        return;
    const QByteArray utf8 = m_pagina->mainFrame()->toHtml().toUtf8();
    const QScopedValueRollback<bool> pagina(m_escribeEnPagina, true);
    const QScopedValueRollback<bool> sincronizando(m_sincronizando, true);
    if (Guarda(utf8))
        PonTextoEditor(m_editor, utf8);
}
