/*
 * Sorts a shared folder into kinds by its attribute flags, picks the icon of a kind and streams
 * the folder.
 */
#include "core/protocol/ZCCarpetaCompartida.h"

#include <QDataStream>

bool ZCCarpetaCompartida::EsCarpetaConAlgunoDeLosFiltros(unsigned char mascara) const
{
    // Normal has no flag of its own: it is the lack of both AtributoGuardar and AtributoDatos. A
    // folder with AtributoCopias alone therefore matches Normal and DestinoDeCopias.
    return (mascara & Guardar && m_nAtributos & AtributoGuardar) ||
           (mascara & ConDatos && m_nAtributos & AtributoDatos) ||
           (mascara & DestinoDeCopias && m_nAtributos & AtributoCopias) ||
           (mascara & Normal && !(m_nAtributos & (AtributoGuardar | AtributoDatos)));
}

void ZCCarpetaCompartida::GetMimeSourceIcos(unsigned char tipo, QString& icono)
{
    // The first kind found wins: 0x12, Guardar with ConDatos, gives tg_guardar.
    icono = QStringLiteral(":/Resources/%1.png")
                .arg(QLatin1String(tipo & Guardar           ? "tg_guardar"
                                   : tipo & ConDatos        ? "mc_db"
                                   : tipo & DestinoDeCopias ? "cp_10"
                                                            : "ms_remoto"));
}

bool ZCCarpetaCompartida::LoadBinary(QDataStream& s)
{
    s >> m_sNombre >> m_sPath >> m_nAtributos;
    return s.status() == QDataStream::Ok;
}

void ZCCarpetaCompartida::SaveBinary(QDataStream& s) const { s << m_sNombre << m_sPath << m_nAtributos; }
