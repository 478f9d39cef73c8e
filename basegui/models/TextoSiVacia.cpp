#include "basegui/models/TextoSiVacia.h"

#include <QAbstractItemView>
#include <QVBoxLayout>

TextoSiVacia::TextoSiVacia(const QString& texto, QAbstractItemView* vista) : QLabel(texto, vista->viewport())
{
    setTextFormat(Qt::PlainText);
    setWordWrap(true);
    setAlignment(Qt::AlignCenter);
    setForegroundRole(QPalette::PlaceholderText);
    setAttribute(Qt::WA_TransparentForMouseEvents);
    (new QVBoxLayout(vista->viewport()))->addWidget(this);
    const QAbstractItemModel* modelo = vista->model();
    const auto actualiza = [this, modelo] { setVisible(modelo->rowCount() == 0); };
    connect(modelo, &QAbstractItemModel::rowsInserted, this, actualiza);
    connect(modelo, &QAbstractItemModel::rowsRemoved, this, actualiza);
    connect(modelo, &QAbstractItemModel::modelReset, this, actualiza);
    actualiza();
}
