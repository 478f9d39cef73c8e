/*
 * Keeps one basket in view as a panel, with a hint above its list and a message line below. Init
 * has to follow the constructor, and before it there is no basket, so CrearProcesadorListaSelect
 * returns null. Being shown can make this basket the table's current one, a setting ZCCestaDlg
 * also reads and writes.
 */
#include "clientgui/runner/dialogs/ZCCestaDock.h"

#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/dialogs/CestaEnVista.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QApplication>
#include <QLabel>
#include <QShowEvent>
#include <QVBoxLayout>

#include <algorithm>

ZCCestaDock::ZCCestaDock(QWidget* padre) : QWidget(padre), m_mensaje(new QLabel)
{
    QPalette colores = m_mensaje->palette();
    // Both groups get the same colours, so the line looks the same when its window loses the
    // focus.
    for (const QPalette::ColorGroup grupo : {QPalette::Active, QPalette::Inactive}) {
        colores.setColor(grupo, QPalette::Window, QColor(72, 72, 72));
        colores.setColor(grupo, QPalette::WindowText, QColor(255, 255, 232));
    }
    m_mensaje->setPalette(colores);
    m_mensaje->setAutoFillBackground(true);
    m_mensaje->setAlignment(Qt::AlignCenter);
    m_mensaje->setMinimumHeight(m_mensaje->sizeHint().height() + 2);
    m_mensaje->hide();
    auto* columna = new QVBoxLayout(this);
    columna->setContentsMargins(0, 0, 0, 0);
    columna->setSpacing(0);
    columna->addWidget(m_mensaje);
}

bool ZCCestaDock::Init(const ZCMapObjeto* objeto, ZCMainSucursalRunApp* aplicacion)
{
    m_cesta = new CestaEnVista(objeto, aplicacion, this);
    if (!m_cesta->GetVista())
        return false;
    const ZCMapObjeto* tabla = GetTablaAsociada(objeto);
    setWindowTitle(tr("Cestas de %1").arg(tabla ? tabla->GetNombre() : QString()));
    setWindowIcon(GetGestorRecursos()->GetIcono(moCesta));
    auto* como = new QLabel(tr("Para traer fichas aquí, elíjalas en su lista, pulse allí el botón derecho del ratón y "
                               "use \"Enviar seleccionadas a la cesta\"."));
    como->setWordWrap(true);
    como->setMargin(4);
    auto* columna = static_cast<QVBoxLayout*>(layout());
    columna->insertWidget(0, como);
    // The constructor left the message line at position 0, and these two inserts push it to the
    // bottom. The stretch of 1 gives the list the spare height.
    columna->insertWidget(1, m_cesta->GetVista(), 1);
    // An empty text hides the line and returns its height to the list.
    connect(m_cesta, &CestaEnVista::mensaje, this, [this](const QString& texto) {
        m_mensaje->setText(texto);
        m_mensaje->setVisible(!texto.isEmpty());
    });
    return true;
}

ZCProcesadorListaClient* ZCCestaDock::CrearProcesadorListaSelect()
{
    return m_cesta ? m_cesta->CrearProcesadorListaSelect() : nullptr;
}

// Shows that come from the window system, such as restoring a minimized window, change nothing.
// Otherwise this basket becomes current unless another visible panel already shows the current
// one. With panels A and B of one table and A visible and current, showing B leaves A current; if
// A is hidden, B takes over.
void ZCCestaDock::showEvent(QShowEvent* evento)
{
    QWidget::showEvent(evento);
    const ZCMapObjeto* tabla = m_cesta ? GetTablaAsociada(m_cesta->GetCesta()) : nullptr;
    // Lists know nothing of private ones.
    if (!tabla || evento->spontaneous() || m_cesta->GetCesta()->GetEstilos() & eoPrivado)
        return;
    const QWidgetList todos = QApplication::allWidgets();
    const bool seVeLaActual = std::any_of(todos.begin(), todos.end(), [&](const QWidget* widget) {
        const auto* panel = qobject_cast<const ZCCestaDock*>(widget);
        // This panel can be left out of the search: if its basket is already the current one, the
        // same value is just set again.
        return panel && panel != this && panel->m_cesta && panel->isVisible() &&
               panel->m_cesta->GetCesta() == GetCestaCurrentDeLaTabla(tabla);
    });
    if (!seVeLaActual)
        SetCestaCurrentDeLaTabla(tabla, m_cesta->GetCesta());
}

#include "moc_ZCCestaDock.cpp"
