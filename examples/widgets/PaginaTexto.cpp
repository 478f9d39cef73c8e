#include "examples/widgets/Paginas.h"

#include "basegui/editors/ZTextEdit.h"

#include <QHBoxLayout>

QWidget* PaginaTexto()
{
    auto* pPagina = new QWidget;
    auto* pLayout = new QVBoxLayout(pPagina);
    pLayout->setContentsMargins(24, 20, 24, 20);
    pLayout->addWidget(Titulo(QStringLiteral("Cajas de texto")));
    pLayout->addSpacing(8);
    pLayout->addWidget(Leyenda(QStringLiteral("Texto enriquecido")));
    auto* pRico = new ZTextEdit;
    pRico->SetText(QStringLiteral("<p>Condiciones de <b>entrega</b> y de <i>pago</i>:</p><ul><li>Portes pagados desde "
                                  "300 €</li><li>Pago a 30 días</li></ul>"
                                  "<p align='right'><u>Dirección comercial</u></p>"));
    pLayout->addWidget(pRico, 3);
    pLayout->addSpacing(8);
    auto* pFila = new QHBoxLayout;
    pFila->setSpacing(16);
    const auto caja = [pFila](const char* pszLeyenda, const QString& szTexto, bool bReadOnly, bool bEnabled) {
        auto* pColumna = new QVBoxLayout;
        pColumna->setSpacing(6);
        pColumna->addWidget(Leyenda(QString::fromUtf8(pszLeyenda)));
        auto* pTexto = new ZTextEdit;
        pTexto->SetAceptaTextoEnriquecido(false);
        pTexto->SetText(szTexto);
        pTexto->SetReadOnly(bReadOnly);
        pTexto->setEnabled(bEnabled);
        pColumna->addWidget(pTexto);
        pFila->addLayout(pColumna);
    };
    const QString szTexto = QStringLiteral("El cliente pide que el pedido llegue en una sola entrega.");
    caja("Texto sencillo", szTexto, false, true);
    caja("Solo lectura", szTexto, true, true);
    caja("Desactivado", szTexto, false, false);
    pLayout->addLayout(pFila, 2);
    return pPagina;
}
