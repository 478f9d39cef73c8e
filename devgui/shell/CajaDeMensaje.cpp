#include "devgui/shell/CajaDeMensaje.h"

#include <QMessageBox>
#include <QRegularExpression>
#include <QTextDocument>

void PreparaMensaje(QMessageBox& caja)
{
    constexpr int lineas = 25;
    const QString texto = caja.text();
    if (caja.textFormat() != Qt::PlainText && Qt::mightBeRichText(texto)) {
        // Anything but the program's own pictures. Some files have no end.
        static const QRegularExpression fichero(
            QStringLiteral("<link|@import|(src\\s*=|url\\s*\\()\\s*[\"']?+(?!:/|qrc:)"),
            QRegularExpression::CaseInsensitiveOption);
        if (!fichero.match(texto).hasMatch())
            return;
        caja.setTextFormat(Qt::PlainText);
    }
    if (texto.count(QLatin1Char('\n')) < lineas || !caja.detailedText().isEmpty())
        return;
    caja.setDetailedText(texto);
    caja.setText(texto.section(QLatin1Char('\n'), 0, lineas - 1) + QLatin1String("\n..."));
}
