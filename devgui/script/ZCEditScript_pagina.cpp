/*
 * Builds the tabs and the web view for an HTML text, and carries the text both ways between page
 * and code editor. A change in the editor marks the page as late, and it is rebuilt from the
 * editor's text once it is visible. A change in the page is stored and then put into the editor.
 */
#include "core/model/TextoBanco.h"
#include "devgui/script/EditorCodigo.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/web/ZCWebView.h"

#include <Qsci/qsciscintilla.h>

#include <QScopedValueRollback>
#include <QTabWidget>

// The page of an HTML text, in which people write as well.

void ZCEditScript::CreateEditWeb()
{
    m_pestanas = new QTabWidget(this);
    m_pestanas->setTabPosition(QTabWidget::South);
    m_pestanas->setTabShape(QTabWidget::Triangular);
    m_web = ZCWebView::Crea(false, true, m_pestanas);
    m_web->PonPapelBlanco();
    connect(m_web, &ZCWebView::contentsChanged, this, &ZCEditScript::onWebPageContentsChanged);
    connect(m_pestanas, &QTabWidget::currentChanged, this, [this] {
        if (m_paginaAtrasada)
            PideRehacerPagina();
    });
    RehazPagina();
}

void ZCEditScript::PideRehacerPagina()
{
    if (!m_web || m_escribeEnPagina)
        return;
    // Stays set while the page is hidden; the change of tab asks again.
    m_paginaAtrasada = true;
    if (m_web->isVisible())
        m_rehacerPagina.start(0);
}

void ZCEditScript::RehazPagina()
{
    m_paginaAtrasada = false;
    const QString html = QString::fromUtf8(GetTextoEditor(m_editor));
    m_web->EditaHtml(html);
    // What a server replaces would come back as a comment.
    m_conPlantilla = html.contains(QLatin1String("<?")) || html.contains(QLatin1String("<%"));
    // Comes after `m_conPlantilla` is set, which it reads to decide whether the page can be
    // edited.
    ActualizaSoloLectura();
}

void ZCEditScript::onWebPageContentsChanged()
{
    if (m_sincronizando || !m_web)
        return;
    const QByteArray utf8 = m_web->sourceCode().toUtf8();
    // Keeps the page from being rebuilt under the hand that writes in it.
    const QScopedValueRollback<bool> pagina(m_escribeEnPagina, true);
    const QScopedValueRollback<bool> sincronizando(m_sincronizando, true);
    if (Guarda(utf8))
        PonTextoEditor(m_editor, utf8);
}
