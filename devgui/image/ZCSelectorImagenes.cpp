#include "devgui/image/ZCSelectorImagenes.h"

#include <QButtonGroup>
#include <QGridLayout>
#include <QToolButton>

ZCSelectorImagenes::ZCSelectorImagenes(const QList<QPixmap>& pixmaps, int rows, int columns, QWidget* parent)
    : QWidget(parent), m_grupo(new QButtonGroup(this))
{
    if (rows == -1)
        rows = columns > 0 ? pixmaps.size() / columns : 1;
    auto* tabla = new QGridLayout(this);
    tabla->setContentsMargins(0, 0, 0, 0);
    tabla->setSpacing(0);
    for (int i = 0; i < pixmaps.size(); ++i) {
        auto* boton = new QToolButton(this);
        boton->setCheckable(true);
        boton->setAutoRaise(true);
        boton->setIcon(pixmaps.at(i));
        boton->setIconSize(pixmaps.at(i).size());
        m_grupo->addButton(boton, i);
        tabla->addWidget(boton, i % qMax(1, rows), i / qMax(1, rows));
    }
    connect(m_grupo, &QButtonGroup::idClicked, this, &ZCSelectorImagenes::buttonClicked);
}

int ZCSelectorImagenes::GetElegida() const { return m_grupo->checkedId(); }
void ZCSelectorImagenes::Elige(int id) { m_grupo->button(id)->setChecked(true); }

#include "moc_ZCSelectorImagenes.cpp"
