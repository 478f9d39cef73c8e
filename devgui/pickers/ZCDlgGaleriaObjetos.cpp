/*
 * Shows the gallery of kinds as a dialog whose result code is the chosen kind itself, either
 * activated in the gallery or marked when the create button is pressed.
 */
#include "devgui/pickers/ZCDlgGaleriaObjetos.h"

#include "devgui/pickers/ZCGaleriaObjetos.h"

#include <QToolButton>
#include <QVBoxLayout>

ZCDlgGaleriaObjetos::ZCDlgGaleriaObjetos(ZCMapCaja* caja, QWidget* parent, Qt::WindowFlags flags)
    : ZCDialog(tr("Galería de objetos"), parent, QStringLiteral("GaleriaObjetos"), flags),
      m_galeria(new ZCGaleriaObjetos(caja, this))
{
    connect(m_galeria, &ZCGaleriaObjetos::objetoNuevoGaleria, this, &ZCDlgGaleriaObjetos::onObjetoNuevoGaleria);
    connect(m_galeria->m_botonCrear, &QToolButton::clicked, this, &QDialog::accept);
    connect(m_galeria->m_botonCancelar, &QToolButton::clicked, this, &QDialog::reject);
    auto* columna = new QVBoxLayout(this);
    columna->setContentsMargins(0, 0, 0, 0);
    columna->addWidget(m_galeria);
    resize(900, 600);
    LoadSettings();
}

// With a group or nothing marked, the result is moNinguno.
void ZCDlgGaleriaObjetos::accept() { done(m_galeria->GetTipoMarcado()); }

#include "moc_ZCDlgGaleriaObjetos.cpp"
