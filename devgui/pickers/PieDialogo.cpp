#include "devgui/pickers/PieDialogo.h"

#include <QAbstractItemView>
#include <QDialog>
#include <QHBoxLayout>
#include <QPushButton>

QAbstractButton* PonPieDialogo(QDialog* dialogo, QWidget* lista, QWidget* opcion, const QString& aceptar,
                               const QString& cancelar)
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
    return si;
}

/// Looks no deeper than a person does at first: what lies below may have to be fetched.
static QModelIndexList BuscaElegibles(const QAbstractItemModel* modelo,
                                      const std::function<bool(const QModelIndex&)>& vale)
{
    QModelIndexList elegibles;
    for (int i = 0; i < modelo->rowCount(); ++i) {
        const QModelIndex fila = modelo->index(i, 0);
        if (vale(fila))
            elegibles.append(fila);
        for (int j = 0; j < modelo->rowCount(fila) && elegibles.size() < 2; ++j)
            if (vale(modelo->index(j, 0, fila)))
                elegibles.append(modelo->index(j, 0, fila));
    }
    return elegibles;
}

void AceptaLoMarcado(QAbstractButton* aceptar, QAbstractItemView* lista,
                     const std::function<bool(const QModelIndex&)>& vale)
{
    const auto actualiza = [=] {
        const QModelIndex marcada = lista->selectionModel()->selectedIndexes().value(0);
        aceptar->setEnabled(marcada.isValid() && vale(marcada.sibling(marcada.row(), 0)));
    };
    QObject::connect(lista->selectionModel(), &QItemSelectionModel::selectionChanged, aceptar, actualiza);
    const QModelIndexList elegibles = BuscaElegibles(lista->model(), vale);
    if (elegibles.size() == 1)
        lista->selectionModel()->setCurrentIndex(elegibles.first(),
                                                 QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
    actualiza();
}
