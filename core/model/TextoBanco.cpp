#include "core/model/TextoBanco.h"

#include "core/model/ZCBankFile.h"
#include "core/values/Flujo.h"

#include <QDataStream>

static const QByteArray marcaUtf8 = QByteArrayLiteral("\xEF\xBB\xBF");

/// What cannot be decompressed reads as empty, too, but holds more than a length of nothing.
static bool EstaVacio(const ZCBankFile& fichero)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    fichero.SaveBinary(s);
    return bytes.endsWith(QByteArray(4, '\0')) || bytes.endsWith(QByteArray(4, '\xFF'));
}

bool LeeTexto(const ZCBankFile& fichero, QByteArray& utf8)
{
    utf8 = fichero.GetContenido();
    if (utf8.isEmpty())
        return EstaVacio(fichero);
    if (utf8.startsWith(marcaUtf8))
        utf8.remove(0, marcaUtf8.size());
    // A second mark would be taken for the first.
    if (!utf8.contains('\0') && QString::fromUtf8(utf8).toUtf8() == utf8)
        return true;
    utf8.clear();
    return false;
}

void CambiaTexto(ZCBankFile& fichero, const QByteArray& utf8)
{
    fichero.CambiaContenido(fichero.GetContenido().startsWith(marcaUtf8) ? marcaUtf8 + utf8 : utf8);
}
