#pragma once

#include <QString>

class QDataStream;

/// A folder that a server shares. Its flags put it into one or more kinds, the bits of a mask.
class ZCCarpetaCompartida
{
public:
    enum ETipo : unsigned char { Normal = 0x01, ConDatos = 0x02, DestinoDeCopias = 0x04, Guardar = 0x10 };
    enum EAtributo : qint32 { AtributoDatos = 0x00010000, AtributoCopias = 0x00020000, AtributoGuardar = 0x10000000 };

    /// Whether it is of any of the kinds in the mask.
    bool EsCarpetaConAlgunoDeLosFiltros(unsigned char mascara) const;
    static void GetMimeSourceIcos(unsigned char tipo, QString& icono);

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    /// Also the path by which its files are reached.
    QString m_sNombre;
    QString m_sPath;
    qint32 m_nAtributos = 0;
};
