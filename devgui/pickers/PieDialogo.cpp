#include "devgui/pickers/PieDialogo.h"

#include <QDialog>
#include <QHBoxLayout>
#include <QPushButton>

void PonPieDialogo(QDialog* dialogo, QWidget* lista, QWidget* opcion, const QString& aceptar, const QString& cancelar)
{
    auto* columna = new QVBoxLayout(dialogo);
    columna->addWidget(lista);
    columna->addSpacing(6);
    auto* pie = new QHBoxLayout;
    columna->addLayout(pie);
    if (opcion)
        pie->addWidget(opcion);
    pie->addStretch(1);
    auto* si = new QPushButton(aceptar, dialogo);
    si->setDefault(true);
    QObject::connect(si, &QPushButton::clicked, dialogo, &QDialog::accept);
    pie->addWidget(si);
    auto* no = new QPushButton(cancelar, dialogo);
    QObject::connect(no, &QPushButton::clicked, dialogo, &QDialog::reject);
    pie->addWidget(no);
}
