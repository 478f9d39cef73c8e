#include "devgui/explorer/choosers/DialogoArbol.h"

#include "basegui/models/ZCTreeView.h"

#include <QPushButton>
#include <QVBoxLayout>

DialogoArbol::DialogoArbol(QWidget* parent) : QDialog(parent), m_arbol(new ZCTreeView(this))
{
    auto* aceptar = new QPushButton(tr("Aceptar"));
    auto* cancelar = new QPushButton(tr("Cancelar"));
    aceptar->setDefault(true);
    connect(aceptar, &QPushButton::clicked, this, &QDialog::accept);
    connect(cancelar, &QPushButton::clicked, this, &QDialog::reject);
    auto* botones = new QHBoxLayout;
    botones->addStretch();
    botones->addWidget(aceptar);
    botones->addWidget(cancelar);
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(m_arbol);
    layout->addSpacing(6);
    layout->addLayout(botones);
}

QModelIndex DialogoArbol::GetElegida() const { return m_arbol->selectionModel()->selectedRows().value(0); }

#include "moc_DialogoArbol.cpp"
