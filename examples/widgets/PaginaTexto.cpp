/*
 * Builds the page of text boxes: a rich text editor on top and three plain ones side by side below
 * it. The plain ones show the same sentence as editable, read-only and disabled, which makes the
 * states easy to compare.
 */
#include "examples/widgets/Paginas.h"

#include "basegui/editors/ZTextEdit.h"

#include <QHBoxLayout>

QWidget* PaginaTexto()
{
    auto* pagina = new QWidget;
    auto* layout = new QVBoxLayout(pagina);
    layout->setContentsMargins(24, 20, 24, 20);
    layout->addWidget(Titulo(QStringLiteral("Cajas de texto")));
    layout->addSpacing(8);
    layout->addWidget(Leyenda(QStringLiteral("Texto enriquecido")));
    auto* rico = new ZTextEdit;
    rico->SetText(QStringLiteral("<p>Condiciones de <b>entrega</b> y de <i>pago</i>:</p><ul><li>Portes pagados desde "
                                 "300 €</li><li>Pago a 30 días</li></ul>"
                                 "<p align='right'><u>Dirección comercial</u></p>"));
    layout->addWidget(rico, 3);
    layout->addSpacing(8);
    auto* fila = new QHBoxLayout;
    fila->setSpacing(16);
    // Adds one captioned column to the row. Rich text is turned off before the text goes in, so
    // the box is already in plain mode when it receives it.
    const auto caja = [fila](const char* rotulo, const QString& texto, bool readOnly, bool enabled) {
        auto* columna = new QVBoxLayout;
        columna->setSpacing(6);
        columna->addWidget(Leyenda(QString::fromUtf8(rotulo)));
        auto* campoTexto = new ZTextEdit;
        campoTexto->SetAceptaTextoEnriquecido(false);
        campoTexto->SetText(texto);
        campoTexto->SetReadOnly(readOnly);
        campoTexto->setEnabled(enabled);
        columna->addWidget(campoTexto);
        fila->addLayout(columna);
    };
    const QString texto = QStringLiteral("El cliente pide que el pedido llegue en una sola entrega.");
    caja("Texto sencillo", texto, false, true);
    caja("Solo lectura", texto, true, true);
    caja("Desactivado", texto, false, false);
    // The editors above and below share the height 3 to 2.
    layout->addLayout(fila, 2);
    return pagina;
}
