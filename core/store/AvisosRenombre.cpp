#include "core/store/AvisosRenombre.h"

#include "core/formula/FormulaNombres.h"

AvisosRenombre* GetAvisosRenombre()
{
    static auto* avisos = new AvisosRenombre;
    return avisos;
}

bool AvisosRenombre::PuedeNombrar(const QByteArray& datos, const QByteArray& id)
{
    // Texts are UTF-16 there, identifiers are not.
    return FormulaNombres::PuedeNombrar(QString::fromLatin1(QByteArray(datos).replace('\0', "")), id);
}

#include "moc_AvisosRenombre.cpp"
