/*
 * Lays out two labels in a row and hides the icon's label while its pixmap is null, so that the
 * text then starts at the left edge.
 */
#include "basegui/editors/ZCLabelTextIcon.h"

#include <QHBoxLayout>
#include <QLabel>

ZCLabelTextIcon::ZCLabelTextIcon(QWidget* parent) : QWidget(parent), m_icono(new QLabel), m_texto(new QLabel)
{
    auto* layout = new QHBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->setSpacing(8);
    layout->addWidget(m_icono);
    layout->addWidget(m_texto, 1);
    m_icono->hide();
    // Plain text keeps a text such as "<b>" from being taken for markup.
    m_texto->setTextFormat(Qt::PlainText);
}

void ZCLabelTextIcon::setIcono(const QPixmap& icono)
{
    m_icono->setPixmap(icono);
    m_icono->setVisible(!icono.isNull());
}

void ZCLabelTextIcon::setTexto(const QString& texto) { m_texto->setText(texto); }
QString ZCLabelTextIcon::texto() const { return m_texto->text(); }
