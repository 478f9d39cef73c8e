/*
 * Shows markup as plain text if it refers to anything but built-in resources, and moves a text of
 * more than about 25 lines into the details of the box, leaving its beginning. Other rich text
 * stays as it is, whatever its length.
 */
#include "devgui/shell/CajaDeMensaje.h"

#include <QMessageBox>
#include <QRegularExpression>
#include <QTextDocument>

/// How much of a text fills so many lines; a long one is wrapped.
static int CabeEn(int lineas, const QString& texto)
{
    constexpr int letras = 80;
    for (int lugar = 0;;) {
        int fin = texto.indexOf(QLatin1Char('\n'), lugar);
        if (fin < 0)
            fin = texto.size();
        // 200 letters take 1 + 200 / 80 = 3 lines; with only 2 left, the cut comes 160 letters
        // after lugar.
        const int ocupa = 1 + (fin - lugar) / letras;
        if (ocupa > lineas)
            return lugar + lineas * letras;
        lineas -= ocupa;
        if (fin == texto.size())
            return fin;
        lugar = fin + 1;
    }
}

void PreparaMensaje(QMessageBox& caja)
{
    constexpr int lineas = 25;
    const QString texto = caja.text();
    // The possessive ?+ in the pattern never gives a quote back; otherwise src=":/a.png" would
    // match with the quote taken for the start of a foreign path.
    if (caja.textFormat() != Qt::PlainText && Qt::mightBeRichText(texto)) {
        // Anything but the program's own pictures. Some files have no end.
        static const QRegularExpression fichero(
            QStringLiteral("<link|@import|(src\\s*=|url\\s*\\()\\s*[\"']?+(?!:/|qrc:)"),
            QRegularExpression::CaseInsensitiveOption);
        if (!fichero.match(texto).hasMatch())
            return;
        caja.setTextFormat(Qt::PlainText);
    }
    const int cabe = CabeEn(lineas, texto);
    if (cabe == texto.size() || !caja.detailedText().isEmpty())
        return;
    caja.setDetailedText(texto);
    caja.setText(texto.left(cabe).trimmed() + QLatin1String("\n..."));
}
