#include "programs/zclient/ZCClientWindow.h"

#include "clientgui/runner/script/ZCViewMapVisionGenerico.h"
#include "devgui/web/ZCWebView.h"
#include "devgui/widgets/ZCGestorRecursos.h"

// The views that the window opens.

ZCViewMapVision* ZCClientWindow::AbreWeb(const QUrl& url, bool inspector)
{
    auto* web = new ZCWebView(true, inspector, nullptr);
    auto* vista = new ZCViewMapVisionGenerico(this);
    vista->m_szTitulo = url.host().isEmpty() ? tr("Página web") : url.host();
    vista->m_icono =
        GetGestorRecursos()->GetIconoDeRuta(GetGestorRecursos()->GetPathResource(QStringLiteral("tc_visorhtml"), 0));
    vista->InitWidget(web);
    AddView(vista);
    web->load(url);
    return vista;
}

ZCViewMapVision* ZCClientWindow::addNewViewWeb(const QUrl& url) { return AbreWeb(url, false); }
ZCViewMapVision* ZCClientWindow::addNewViewWebInspector(const QUrl& url) { return AbreWeb(url, true); }

ZCViewMapVision* ZCClientWindow::addNewViewPVC(ZCProcesador*, const QString*) { return nullptr; }
void ZCClientWindow::addNewViewFichaAlta(ZCProcesadorFichaClient*, ZCPVControl*) {}
void ZCClientWindow::addNewViewFichaBaja(ZCProcesadorFichaClient*, ZCPVControl*) {}
void ZCClientWindow::addNewViewFichaModificacion(ZCProcesadorFichaClient*, ZCPVControl*) {}

void ZCClientWindow::OnCurrentViewChanged(ZCViewMapVision*) {}
void ZCClientWindow::OnViewAdded(ZCViewMapVision*) {}
void ZCClientWindow::OnViewClosed() {}
