#include "devgui/designers/AccionesMaquetar.h"

#include <QMainWindow>
#include <QToolBar>

AccionesMaquetar::AccionesMaquetar(QMainWindow* ventana, Tracker tracker, Trackers trackers)
    : QObject(ventana), m_ventana(ventana), m_tracker(std::move(tracker)), m_trackers(std::move(trackers)),
      m_barra(new QToolBar(ventana))
{
}
void AccionesMaquetar::CreateMenuContexto() {}
void AccionesMaquetar::Conecta(ZCTrackerContenedor*) {}
bool AccionesMaquetar::IsGrid() const { return false; }
bool AccionesMaquetar::IsMostrarDimensiones() const { return false; }
void AccionesMaquetar::LoadSettings(const QString&) {}
void AccionesMaquetar::DesplazaMOControl(ZCMapObjeto*) {}
void AccionesMaquetar::OnGridEnabled(bool) {}
void AccionesMaquetar::OnMostrarDimCtrls(bool) {}

#include "moc_AccionesMaquetar.cpp"
