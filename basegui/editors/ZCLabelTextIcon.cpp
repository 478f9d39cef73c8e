#include "basegui/editors/ZCLabelTextIcon.h"

#include <QHBoxLayout>
#include <QLabel>

ZCLabelTextIcon::ZCLabelTextIcon(QWidget* pParent) : QWidget(pParent), m_pIcono(new QLabel), m_pTexto(new QLabel)
{
    auto* pLayout = new QHBoxLayout(this);
    pLayout->setContentsMargins(0, 0, 0, 0);
    pLayout->setSpacing(8);
    pLayout->addWidget(m_pIcono);
    pLayout->addWidget(m_pTexto, 1);
    m_pIcono->hide();
    m_pTexto->setTextFormat(Qt::PlainText);
}

void ZCLabelTextIcon::setIcono(const QPixmap& icono)
{
    m_pIcono->setPixmap(icono);
    m_pIcono->setVisible(!icono.isNull());
}

void ZCLabelTextIcon::setTexto(const QString& szTexto) { m_pTexto->setText(szTexto); }
QString ZCLabelTextIcon::texto() const { return m_pTexto->text(); }
